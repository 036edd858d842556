#pragma once
#include "level/LevelWindows.h"

// The windows between the restaurants.
struct ShowLevels : MapWindows, LevelEndWindows {
  void ShowAsync(bool nextCity, WindowPriority priority) override;
  void Show(bool isEndOfLevel, const LevelData* passedLevelData, WindowPriority priority) override;
};
