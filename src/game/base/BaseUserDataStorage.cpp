#include "game/base/BaseUserDataStorage.h"

bool AnyUserDataStorage::Store(const BaseUserData& record) {
  if (isLoadFailed || unreadable.contains(record.id)) return false;
  try {
    return WriteRow(record);
  } catch (const std::exception& failure) {
    Log::Error("Record {} of {} is not stored, what is there stays: {}", record.id, path(), failure.what());
    return false;
  }
}
