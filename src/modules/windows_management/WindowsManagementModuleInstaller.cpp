#include "modules/ModuleInstaller.h"
#include "modules/windows_management/IWindowsService.h"

class WindowsService : public IWindowsService {
  Task<BaseWindow*> LoadView(std::string_view className, std::string addressableId) override {
    return WindowController::Get().Load(className, std::move(addressableId));
  }
};

struct WindowsManagementModuleInstaller : ModuleInstaller {
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<WindowsService, IWindowsService>();
  }
};
const ModuleInjectAttribute<WindowsManagementModuleInstaller> kModule(Module::WindowsManagement);
