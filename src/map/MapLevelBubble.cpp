#include "map/MapLevelBubble.h"

#include <fmt/format.h>

#include "game/chests/ChestStorage.h"
#include "game/money/CurrencyStorage.h"
#include "game/texts/Localization.h"
#include "level/LevelController.h"
#include "map/MapWindow.h"
#include "modules/content_management/LocalContentTools.h"
#include "sound/SoundsManager.h"

COMPONENT(MapLevelBubble)

using Utility::Translate;

void MapLevelBubble::Init(MapLevel& level) {
  constexpr int LEVEL_TASK_LOCAL = 1017;
  _followObject = &level;
  _levelName->SetText(Translate(level.LevelData().name));
  ShowPrize();
  bool isComplete = LevelController::IsLevelComplete();
  if (!isComplete) _task->SetText(Translate(LEVEL_TASK_LOCAL, {std::to_string(level.LevelData().maxLevel)}));
  _incompleteState->SetActive(!isComplete);
  _completeState->SetActive(isComplete);
  _claimButton->SetInteractable(isComplete);
  if (!isComplete) _claimButtonImage->SetSprite("ui-button-grey");
}

void MapLevelBubble::ShowPrize() {
  constexpr int kGet = 283, kGoOn = 290;
  auto& level = _followObject->LevelData();
  bool isChest = level.prizeChestId != 0;
  int count = isChest ? level.prizeChestCount : level.prizeHardCount;
  bool hasPrize = isChest || count > 0;
  _rewardContainer->SetActive(hasPrize);
  _claimButtonText->SetText(Translate(hasPrize ? kGet : kGoOn));
  _rewardCount->SetText(fmt::format("x{}", count));
  if (!isChest) return _rewardIcon->SetSprite(CurrencyStorage::Get().GetSpriteByType(CurrencyType::Hard));
  auto* chest = ChestStorage::Get().GetObjectByID(level.prizeChestId);
  if (chest) LocalContentTools::Get().SetSprite(MapWindow::Get(), chest->icon, *_rewardIcon).Forget();
}

Task<> MapLevelBubble::Show() {
  isOpened = true;
  _animator->SetTrigger("Open");
  SoundsManager::Get().PlayOneShotUI(AudioClips::MAP_POPUP_OPEN);
  return OnShowAnimationEnd.Next();
}

void MapLevelBubble::Close() {
  isOpened = false;
  _animator->SetTrigger("Close");
  SoundsManager::Get().PlayOneShotUI(AudioClips::MAP_POPUP_CLOSE);
}

// Its pointer ends over the restaurant. The bubble itself stays within the map.
void MapLevelBubble::OnLateFrame() {
  if (!_followObject) return;
  constexpr float kAbove = 56, kEdge = 32;
  auto& bubble = ElementOf(*this);
  auto& place = ElementOf(*_followObject);
  float middle = place.Place().x + place.Size().x / 2, half = bubble.Size().x / 2 + kEdge;
  float x = std::clamp(middle, half, std::max(half, bubble.ParentElement()->Size().x - half));
  float bottom = place.Place().y - kAbove - _pointer->Size().y * .7f;
  Vector2 shift{x, bottom};
  if (bubble.GetLayout().shift == shift) return;
  bubble.ChangeLayout().shift = shift;
  _pointer->ChangeLayout().shift.x = middle - x;
}
