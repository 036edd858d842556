#pragma once
#include "engine/base/TypeName.h"
#include "modules/Module.h"
#include "modules/data_management/HeterogeneousUserStorage.h"
#include "modules/data_management/IStoragesContainer.h"

namespace DataManagement {

// Gives a module its object of the HeterogeneousUserStorage. The class derived from it offers the object's
// values as a service and names that service in its source file:
//
//   const DataManagement::InjectHeterogeneousDataWrapperAttribute<BattlePassHeterogeneousDataWrapper,
//                                                                 IBattlePassHeterogeneousData>
//       kWrapper(Module::BattlePass);
template <class T>
class HeterogeneousUserDataWrapper : public IHeterogeneousData {
 public:
  explicit HeterogeneousUserDataWrapper(Lazy<IStoragesContainer> storagesContainer)
      : storagesContainer(storagesContainer) {}

  // An object that can't be read stays as it is, and the module works with a new one.
  void Load() override {
    try {
      Data = Storage().template DeserializeByType<T>();
    } catch (const std::exception& failure) {
      Log::Error("The object {} can't be read: {}", T::kFullName, failure.what());
      isUnreadable = true;
    }
  }

 protected:
  void Save() {
    if (!isUnreadable) Storage().SerializeAndSave(Data);
  }
  T Data;  // valid when the storages are ready

 private:
  HeterogeneousUserStorage& Storage() {
    if (!storage) storage = storagesContainer->Get<HeterogeneousUserStorage>();
    if (!storage) throw std::logic_error("the storages of the modules are not there yet");
    return *storage;
  }
  Lazy<IStoragesContainer> storagesContainer;
  HeterogeneousUserStorage* storage = nullptr;
  bool isUnreadable = false;
};

struct HeterogeneousWrapperBinding {
  void (*bind)(Container& container);
};

template <class TWrapper, class... LinkedTypes>
struct InjectHeterogeneousDataWrapperAttribute {
  explicit InjectHeterogeneousDataWrapperAttribute(Module module) {
    auto bind = [](Container& container) {
      container.BindOnlyInterfaces<TWrapper, LinkedTypes..., IHeterogeneousData>();
    };
    Declared<HeterogeneousWrapperBinding>()[{module, TypeName<TWrapper>()}] = {bind};
  }
};

// For this module's installer: binds the wrappers of all modules.
inline void InstallHeterogeneousBindings(Container& container) {
  for (auto& [name, wrapper] : Declared<HeterogeneousWrapperBinding>()) wrapper.bind(container);
}

}  // namespace DataManagement
