#include "modules/ModuleInstaller.h"
#include "modules/content_management/IRemoteContentTools.h"
#include "modules/content_management/LocalContentTools.h"

// Stands in until content can be downloaded.
struct RemoteContentTools : IRemoteContentTools {};

struct ContentManagementModuleInstaller : ModuleInstaller {
  void InstallExternalBindings(Container& container) override {
    container.BindInstance<LocalContentTools, ILocalContentTools, ILocalContentExtensionTools>(
        LocalContentTools::Get());
    container.BindOnlyInterfaces<RemoteContentTools, IRemoteContentTools>();
  }
};
const ModuleInjectAttribute<ContentManagementModuleInstaller> kModule(Module::ContentManagement);
