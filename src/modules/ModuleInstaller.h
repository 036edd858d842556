// A module is a folder of classes that work for one purpose. Others know only its facade, an interface named
// I...Tools, and reach it as IKitchenTools::Get(). The module's installer says what the container creates:
//
//   struct KitchenModuleInstaller : ModuleInstaller {
//     void InstallInternalBindings(Container& container) override { container.Bind<Oven>(); }
//     void InstallExternalBindings(Container& container) override {
//       container.BindOnlyInterfaces<KitchenTools, IKitchenTools>();
//     }
//   };
//   const ModuleInjectAttribute<KitchenModuleInstaller> kModule(Module::Kitchen);
//
// It stands in a source file of its own, and the module has its place in Module.h. `modules/example/` is one
// to copy.
#pragma once
#include "engine/base/TypeName.h"
#include "engine/container/Container.h"
#include "modules/Module.h"

class ModuleInstaller {
 public:
  virtual ~ModuleInstaller() = default;

  virtual void InstallBindings(Container& container) {
    InstallInternalBindings(container);
    InstallExternalBindings(container);
  }

 protected:
  virtual void InstallInternalBindings(Container&) {}  // what only the module itself uses
  virtual void InstallExternalBindings(Container&) {}  // what everybody may use
};

using InstallModule = void (*)(Container&);

// Marks an installer, so that it runs when the game starts.
template <class Installer>
struct ModuleInjectAttribute {
  explicit ModuleInjectAttribute(Module module) {
    Declared<InstallModule>()[{module, TypeName<Installer>()}] = [](Container& container) {
      Installer().InstallBindings(container);
    };
  }
};
