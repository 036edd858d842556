#include "modules/ModuleInstaller.h"
#include "modules/ios_support/AppTrackingTransparencyController.h"
#include "modules/ios_support/IIOSSupportModuleTools.h"
#include "modules/ios_support/WipeAccountController.h"
#include "modules/ios_support/WipeAccountNetworkCommand.h"

class IOSSupportModuleTools : public IIOSSupportModuleTools {
 public:
  IOSSupportModuleTools(IAppTrackingTransparencyController& appTrackingTransparencyController,
                        IWipeAccountController& wipeAccountController)
      : appTrackingTransparencyController(appTrackingTransparencyController),
        wipeAccountController(wipeAccountController) {}

  Task<> ProcessShowAppTrackingWindow() override {
    return appTrackingTransparencyController.ProcessShowAppTrackingWindow();
  }
  Task<> WipeAccount() override { return wipeAccountController.WipeAccount(); }

 private:
  IAppTrackingTransparencyController& appTrackingTransparencyController;
  IWipeAccountController& wipeAccountController;
};

struct IOSSupportModuleInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override {
    container.BindOnlyInterfaces<AppTrackingTransparencyController, IAppTrackingTransparencyController>();
    container.BindOnlyInterfaces<WipeAccountController, IWipeAccountController>();
    container.BindOnlyInterfaces<WipeAccountNetworkCommand, IWipeAccountNetworkCommand>();
  }
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<IOSSupportModuleTools, IIOSSupportModuleTools>();
  }
};
const ModuleInjectAttribute<IOSSupportModuleInstaller> kModule(Module::IOSSupport);
