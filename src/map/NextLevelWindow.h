// What is left to do in this restaurant, and where it goes next.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

struct LevelData;

class NextLevelWindow : public GameWindow<NextLevelWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(prevIcon, prevName, nextIcon, nextName, rewardIcon, rewardCount, rewardGO, requirement, goNext,
         goNextImage)
  OPERATIONS(ShowMap, GoNextLevel)

 private:
  void PreInit() override;
  void ShowPrize(const LevelData& level);
  void ShowMap();
  void GoNextLevel();

  Ref<Picture> prevIcon, nextIcon, rewardIcon, goNextImage;
  Ref<Text> prevName, nextName, rewardCount, requirement;
  Ref<Element> rewardGO;
  Ref<Button> goNext;
};
