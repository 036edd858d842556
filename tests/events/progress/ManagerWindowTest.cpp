#include "equipment/TestWindows.h"
#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "game/PlayEvent.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"

TEST_CASE("a manager's window shows what can be done for him now") {
  TestWindows game;
  PlayEvent(EEventType::Progress);
  auto panels = [&] {
    std::string shown;
    for (auto* id : {"descriptionPanel", "characteristicPanel", "maxCharacteristicPanel", "desiredLevelPanel",
                     "upgradePanel", "autoPanel"})
      if (game.Find<ProgressEventManagerWindow>(id)) shown += std::string(id).substr(0, 4) + " ";
    return shown;
  };
  constexpr int kCook = 1,
                kPacesetter = 6;  // the first takes over a station from level 2 on, the other never
  struct Case {
    int manager, level;
    bool isAutomated, isInfo;
    const char *title, *levelText, *value, *panels;
  };
  for (auto& [manager, level, isAutomated, isInfo, title, levelText, value, shown] :
       {Case{kCook, 0, false, true, "Manager", "Not hired yet", "100%", "desc char "},
        Case{kCook, 1, false, false, "Autopilot", "Lv. 1", "100%", "char desi upgr "},
        Case{kCook, 2, false, false, "Autopilot", "Lv. 2", "", "desi auto "},
        Case{kCook, 2, false, true, "Manager", "Lv. 2", "150%", "desc char "},
        Case{kCook, 2, true, false, "Manager", "Lv. 2", "150%", "desc char upgr "},
        Case{kCook, 6, false, false, "Autopilot", "Lv. 6", "", "maxC desi auto "},
        Case{kCook, 6, true, false, "Manager", "Lv. 6", "", "desc maxC "},
        Case{kPacesetter, 2, false, false, "Manager", "Lv. 2", "150%", "desc char upgr "}}) {
    CAPTURE(manager);
    CAPTURE(level);
    MainProgressEventManagerController::SetManagerLevel(manager, level);
    ProgressEventManagerUserStorage::Get().GetById(manager)->SetIsAutomated(isAutomated);
    ProgressEventManagerWindow::ShowAsync(manager, isInfo, WindowPriority::FromClick).Forget();
    auto& window = game.Opened<ProgressEventManagerWindow>();
    CHECK(game.Reads("title") == title);
    CHECK(game.Reads("levelText") == levelText);
    CHECK(game.Reads("characteristicCurrentValueText") == value);
    CHECK(panels() == shown);
    window.Hide();
    game.Wait(1);
  }
}
