#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/device/Preferences.h"
#include "modules/ModuleInstaller.h"
#include "modules/ios_support/IIOSSupportModuleTools.h"
#include "modules/network_transport/INetworkTransportTools.h"

struct DeleteAccountMessageRequest {
  std::string uid;
  FIELDS(uid)
};

class WipeAccountController {
 public:
  explicit WipeAccountController(INetworkTransportTools& networkTransportTools)
      : networkTransportTools(networkTransportTools) {}

  Task<> WipeAccount() {
    Log::Info("WipeAccount start");
    co_await Send();
    Log::Info("WipeAccount successfully");
  }

 private:
  Task<> Send() {
    auto userId = Run::Get<Preferences>().GetText("UserServerID");
    if (userId.empty()) return CompletedTask();  // the backend doesn't know this player
    TaskSource<> wiped;
    auto callback = [wiped](auto&, const NetworkCommandResult& result) mutable {
      if (result.State == NetworkCommandResultState::Success) wiped.TrySetResult();
      return true;
    };
    networkTransportTools.Send("wipe_account", DeleteAccountMessageRequest{userId}, std::move(callback),
                               NetworkCommandDestination::Game, true);
    return wiped.GetTask();
  }

  INetworkTransportTools& networkTransportTools;
};

class IOSSupportModuleTools : public IIOSSupportModuleTools {
 public:
  explicit IOSSupportModuleTools(WipeAccountController& controller) : controller(controller) {}

  // This platform asks nothing.
  Task<> ProcessShowAppTrackingWindow() override { return CompletedTask(); }
  Task<> WipeAccount() override { return controller.WipeAccount(); }

 private:
  WipeAccountController& controller;
};

struct IOSSupportModuleInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override { container.Bind<WipeAccountController>(); }
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<IOSSupportModuleTools, IIOSSupportModuleTools>();
  }
};
const ModuleInjectAttribute<IOSSupportModuleInstaller> kModule(Module::IOSSupport);
