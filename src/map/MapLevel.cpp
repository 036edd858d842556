#include "map/MapLevel.h"

#include "game/level/LevelHelper.h"
#include "game/texts/Localization.h"
#include "map/MapWindow.h"
#include "modules/content_management/LocalContentTools.h"

COMPONENT(MapLevel)

void MapLevel::Init(bool isOpened, bool isCurrent, bool showOpenedIcon, const struct LevelData& data) {
  levelData = &data;
  isClosed = !isOpened;
  ShowIcon(isOpened && showOpenedIcon ? data.icon : data.closedIcon);
  _route->SetPointEnabled(true);
  _route->HidePin();
  if (!isOpened) _route->Hide();
  _nameGO->SetActive(isOpened && !isCurrent);
  _levelName->SetText(Utility::Translate(data.name));
}

void MapLevel::Click() {
  constexpr int kFinishFirst = 9115;
  _animator->SetTrigger(isClosed ? "Closed" : "Greet");
  if (!isClosed) return;
  auto& current = *LevelHelper::Get().GetCurrentLevel();
  _closedText->SetText(Utility::Translate(kFinishFirst, {Utility::Translate(current.name)}));
  _closedGO->SetActive(true);
}

void MapLevel::ShowIcon(const std::string& address) {
  _icon->SetSprite(LocalContentTools::Get().GetSpriteSync(MapWindow::Get(), address));
}

Task<> MapLevel::CompleteAnimation() {
  _nameGO->SetActive(true);
  _animator->SetTrigger("Complete");
  return OnCompleteAnimationEnd.Next();
}

Task<> MapLevel::OpenIconAnimation() {
  _animator->SetTrigger("ShowIcon");
  return OnShowAnimationEnd.Next();
}

Routine<> MapLevel::GoToNextLevel() {
  co_await _route->GoToNextLevel();
  co_await OpenIconAnimation();
}
