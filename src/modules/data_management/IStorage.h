// What the start-up and the registry know of a storage.
#pragma once
#include <string>

#include "engine/base/Json.h"
#include "engine/tasks/Task.h"

namespace DataManagement {

class IStorage {
 public:
  virtual ~IStorage() = default;
  virtual const std::string& TableName() const = 0;
  virtual Task<> Init() = 0;                 // loads the rows; a failure is logged
  virtual void OnStorageInitComplete() = 0;  // once all storages are loaded
  virtual void Clear() = 0;                  // in memory only
};

// A table that comes with the game.
class IStorageRead : public IStorage {
 public:
  // Each row of the list takes the place of the one with its id, or joins them.
  virtual void Override(const Json& rows) = 0;
  virtual void Check(const Json& rows) const = 0;  // throws where one can't be read
};

// What the modules keep of the player.
class IStorageReadWrite : public IStorage {
 public:
  using IStorage::Clear, IStorage::Init;
  virtual Task<> Init(const Json& saveData) = 0;  // from a cloud save instead of the database
  // Adds the storage to a cloud save before it returns. False: this is not all that the player has, so the
  // save must not be sent.
  virtual Task<bool> Extract(Json& saveData) = 0;
  virtual Task<> Clear(bool isOnlyInMemory) = 0;
};

}  // namespace DataManagement
