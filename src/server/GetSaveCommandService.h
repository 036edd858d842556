#pragma once
#include "modules/data_management/IStoragesStartup.h"
#include "modules/network_transport/INetworkTransportTools.h"

class ReceivedSave;

// Brings the player's progress like GetSaveCommand, but in line with the modules' commands.
struct IGetSaveCommandService {
  virtual ~IGetSaveCommandService() = default;
  virtual bool IsLoaded() const = 0;
  virtual Task<> Send() = 0;
};

class GetSaveCommandService : public IGetSaveCommandService {
 public:
  GetSaveCommandService(INetworkTransportTools& networkTransportTools,
                        DataManagement::IStoragesStartup& storagesStartup)
      : networkTransportTools(networkTransportTools), storagesStartup(storagesStartup) {}

  bool IsLoaded() const override { return isLoaded; }
  Task<> Send() override;

 private:
  Task<> Ask(ReceivedSave& received);

  INetworkTransportTools& networkTransportTools;
  DataManagement::IStoragesStartup& storagesStartup;
  bool isLoaded = false;
};
