#pragma once
#include <typeindex>

#include "modules/data_management/IStorage.h"

namespace DataManagement {

// Has the storages of all modules.
class IStoragesContainer {
 public:
  virtual ~IStoragesContainer() = default;

  // The storage of exactly that class. Null (and logged): there is none.
  template <class T>
  T* Get() const {
    return static_cast<T*>(Find(typeid(T)));
  }
  virtual Task<> WaitUntilStorageInitComplete(CancellationToken token) = 0;

  // Adds the player's storages to a cloud save, each as a member named by its table. The object is whole when
  // the call returns; the answer tells whether it may be sent (IStorageReadWrite::Extract).
  virtual Task<bool> Extract(Json& saveData) = 0;
  virtual Task<> Import(Json saveData) = 0;

  virtual Task<> ClearAllStorages() = 0;
  virtual Task<> ClearReadWriteStorages() = 0;
  // Drops every table of the database and leaves the memory as it is.
  virtual void ClearReadWriteStoragesBySqlQuery() = 0;

  // Puts the rows of a remote document into the tables that come with the game, each under its table's name.
  virtual void UpdateFromFirebaseRemoteConfig(const std::string& json) = 0;
  virtual void CheckRemoteConfig(const std::string& json) const = 0;  // throws where it can't be read

 protected:
  virtual IStorage* Find(std::type_index type) const = 0;
};

}  // namespace DataManagement
