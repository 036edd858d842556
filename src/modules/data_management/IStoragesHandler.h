#pragma once

namespace DataManagement {

// A service bound to this interface hears when the storages of all modules are ready.
struct IStoragesHandler {
  virtual ~IStoragesHandler() = default;
  virtual void OnStoragesPreInitComplete() = 0;  // all are loaded
  virtual void OnStoragesInitComplete() = 0;     // and have made their own views of what they loaded
};

}  // namespace DataManagement
