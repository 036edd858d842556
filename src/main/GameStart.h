// Starts the game step by step and keeps its progress on the backend from then on. It stands in for the level
// controller, which will start the features too.
#pragma once
#include "engine/objects/Component.h"
#include "modules/application_state/IApplicationStateTools.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/data_management/IStoragesStartup.h"
#include "modules/game_content/IGameRemoteContentTools.h"
#include "modules/ios_support/IIOSSupportModuleTools.h"

class GameStart : public Component {
 public:
  void Construct(DataManagement::IStoragesStartup& storagesStartup,
                 DataManagement::IStoragesContainer& storagesContainer,
                 IGameRemoteContentTools& gameRemoteContentTools,
                 IApplicationStateTools& applicationStateTools,
                 IIOSSupportModuleTools& iOSSupportModuleTools);
  void OnFirstFrame() override { StartRoutine(Start()); }
  bool IsOver() const { return isOver; }

 private:
  Routine<> Start();
  Routine<> ShowLoader();
  Routine<> InitTables();
  Routine<> WaitForRoom();
  Routine<> GetSave();
  Routine<> InitRecords();
  Routine<> InitRemoteConfig();
  Routine<> OpenLevel();
  Routine<> Tick();

  DataManagement::IStoragesStartup* storagesStartup = nullptr;
  DataManagement::IStoragesContainer* storagesContainer = nullptr;
  IGameRemoteContentTools* gameRemoteContentTools = nullptr;
  IApplicationStateTools* applicationStateTools = nullptr;
  IIOSSupportModuleTools* iOSSupportModuleTools = nullptr;
  bool isOver = false;
};
