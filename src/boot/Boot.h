// Starts the game: one step after the other brings up all that stands below, behind the loader. What comes
// later may rely on what came before, such as the records, the backend's time and the level.
#pragma once
#include "engine/objects/Component.h"
#include "modules/application_state/IApplicationStateTools.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/data_management/IStoragesStartup.h"
#include "modules/game_content/IGameRemoteContentTools.h"
#include "modules/ios_support/IIOSSupportModuleTools.h"
#include "modules/leaderboards/ILeaderboardsModuleTools.h"

class Boot : public Component {
 public:
  void Construct(DataManagement::IStoragesStartup& storagesStartup,
                 DataManagement::IStoragesContainer& storagesContainer,
                 ILeaderboardsModuleTools& leaderboardsModuleTools,
                 IApplicationStateTools& applicationStateTools,
                 IGameRemoteContentTools& gameRemoteContentTools,
                 IIOSSupportModuleTools& iOSSupportModuleTools);
  void OnCreate() override;
  void OnFirstFrame() override { StartRoutine(Start()); }
  bool IsOver() const { return isOver; }

 private:
  Routine<> Start();
  Routine<> ShowLoader();
  void StartServices();
  Routine<> InitTables();
  Routine<> WaitForRoom();
  Routine<> GetSave();
  Routine<> InitRecords();
  Routine<> InitPurchases();
  Routine<> WaitForServerTime();
  Routine<> OpenLevel();
  Routine<> AskForLicense();
  void InitFeatures();
  Routine<> BeginToPlay();

  DataManagement::IStoragesStartup* storagesStartup = nullptr;
  DataManagement::IStoragesContainer* storagesContainer = nullptr;
  ILeaderboardsModuleTools* leaderboardsModuleTools = nullptr;
  IApplicationStateTools* applicationStateTools = nullptr;
  IGameRemoteContentTools* gameRemoteContentTools = nullptr;
  IIOSSupportModuleTools* iOSSupportModuleTools = nullptr;
  int gotSaveAt = 0;  // by the device's clock
  bool isOver = false;
};
