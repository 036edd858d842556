#include "map/NextLevelWindow.h"

#include <fmt/format.h>

#include "game/chests/ChestStorage.h"
#include "game/level/LevelHelper.h"
#include "game/texts/Localization.h"
#include "level/LevelController.h"
#include "map/LevelSplash.h"
#include "map/MapWindow.h"
#include "modules/content_management/LocalContentTools.h"

COMPONENT(NextLevelWindow)

using Utility::Translate;

void NextLevelWindow::PreInit() {
  GameWindow::PreInit();
  constexpr int _requirementLocal = 286;
  auto show = [this](const LevelData& level, Picture& icon, Text& name) {
    LocalContentTools::Get().SetSprite(this, level.icon, icon).Forget();
    name.SetText(Translate(level.name));
  };
  auto& current = *LevelHelper::Get().GetCurrentLevel();
  show(current, *prevIcon, *prevName);
  if (auto* next = LevelHelper::Get().GetNextLevelData()) show(*next, *nextIcon, *nextName);
  requirement->SetText(Translate(_requirementLocal, {std::to_string(current.maxLevel)}));
  ShowPrize(current);
  bool complete = LevelController::IsLevelComplete();
  goNext->SetInteractable(complete);
  if (!complete) goNextImage->SetSprite("ui-button-grey");
}

void NextLevelWindow::ShowPrize(const LevelData& level) {
  auto* chest = level.prizeChestCount != 0 ? ChestStorage::Get().GetObjectByID(level.prizeChestId) : nullptr;
  rewardGO->SetActive(chest);
  if (!chest) return;
  LocalContentTools::Get().SetSprite(this, chest->icon, *rewardIcon).Forget();
  rewardCount->SetText(fmt::format("x{}", level.prizeChestCount));
}

void NextLevelWindow::ShowMap() { MapWindow::ShowAsync(false, WindowPriority::FromClick).Forget(); }

void NextLevelWindow::GoNextLevel() {
  if (!LevelController::IsLevelComplete()) return;
  LevelSplash::Show(true, nullptr, WindowPriority::FromClick);
  Hide();
}
