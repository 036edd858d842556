// A restaurant on the map. Those to which the player has not come yet are closed.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/restaurants/LevelStorage.h"
#include "map/MapRoute.h"

class MapLevel : public Component {
 public:
  void Init(bool isOpened, bool isCurrent, bool showOpenedIcon, const LevelData& levelData);

  Task<> CompleteAnimation();
  Task<> OpenIconAnimation();
  Routine<> GoToNextLevel();  // the way is drawn to it, then it opens

  const struct LevelData& LevelData() const { return *levelData; }
  MapRoute& Route() const { return *_route; }

  FIELDS(_animator, _levelName, _icon, _nameGO, _route, _closedGO, _closedText)
  OPERATIONS(ChangeIcon, ShowAnimationEnd, CompleteAnimationEnd, Click)

 private:
  void Click();
  void ShowIcon(const std::string& address);
  void ChangeIcon() { ShowIcon(levelData->icon); }
  void ShowAnimationEnd() { OnShowAnimationEnd.Send(); }
  void CompleteAnimationEnd() { OnCompleteAnimationEnd.Send(); }

  Ref<Animator> _animator;
  Ref<Text> _levelName, _closedText;
  Ref<Picture> _icon;
  Ref<Element> _nameGO, _closedGO;
  Ref<MapRoute> _route;
  const struct LevelData* levelData = nullptr;
  bool isClosed = false;
  Signal<> OnShowAnimationEnd, OnCompleteAnimationEnd;
};
