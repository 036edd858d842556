#include "modules/ModuleInstaller.h"
#include "modules/content_management/LocalContentTools.h"
#include "modules/content_management/RemoteContentTools.h"

struct ContentManagementModuleInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override {
    container.Bind<RemoteContentHandlerStateController>();
    container.Bind<RemoteCatalogActionsContext>();
  }
  void InstallExternalBindings(Container& container) override {
    container.BindInstance<LocalContentTools, ILocalContentTools, ILocalContentExtensionTools>(
        LocalContentTools::Get());
    container.BindOnlyInterfaces<RemoteContentTools, IRemoteContentTools>();
  }
};
const ModuleInjectAttribute<ContentManagementModuleInstaller> kModule(Module::ContentManagement);
