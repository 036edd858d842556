#pragma once
#include "engine/base/Json.h"
#include "engine/tasks/Task.h"

namespace DataManagement {

// Makes the storages of all modules and loads them, one at a time: first those that come with the game, later
// those of the player. A pass that is asked for while one is running does nothing.
struct IStoragesStartup {
  virtual ~IStoragesStartup() = default;
  virtual Task<> InitReadStorages() = 0;
  virtual bool CanWrite() = 0;  // what the player does can be kept
  // Before the storages are made: whether records of the player are gone or can't be read.
  virtual bool HasLostRecords() = 0;
  // The modules' part of a cloud save, from which the next read-write pass loads instead of from the
  // database; null for none. False: it can't be read and is not taken. Ask this before anything else of the
  // save is applied. With the flag only tables with lost records load from it.
  virtual bool SetReadWriteSaveData(const Json& saveData, bool isOnlyForLost = false) = 0;
  virtual Task<> InitReadWriteStorages() = 0;
};

}  // namespace DataManagement
