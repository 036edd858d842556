#include "screens/ShowLevels.h"

#include "game/base/StartsWith.h"
#include "game/conditions/FeaturesDisablingStorage.h"
#include "screens/map/LevelSplash.h"
#include "screens/map/MapWindow.h"

STARTS_WITH(Game, Run::Get<ShowLevels>())

void ShowLevels::ShowAsync(bool nextCity, WindowPriority priority) {
  MapWindow::ShowAsync(nextCity, priority).Forget();
}

void ShowLevels::Show(bool isEndOfLevel, const LevelData* passed, WindowPriority priority) {
  bool comparesPlayers = FeaturesDisablingStorage::Get().IsPlayersFakeCompareEnabled();
  (comparesPlayers ? LevelSplashWindow::ShowAsync(isEndOfLevel, passed, priority)
                   : LevelSplashWindowWithFood::ShowAsync(isEndOfLevel, passed, priority))
      .Forget();
}
