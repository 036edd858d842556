#pragma once
#include "hud/buttons/UpgradeButton.h"
#include "level/LevelWindows.h"

// The windows between the restaurants, and the one that betters them.
struct ShowLevels : MapWindows, LevelEndWindows, UpgradeWindows {
  void ShowAsync(bool nextCity, WindowPriority priority) override;
  void Show(bool isEndOfLevel, const LevelData* passedLevelData, WindowPriority priority) override;
  void Show() override;
};
