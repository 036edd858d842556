#include "game/base/BaseUserDataStorage.h"

bool AnyUserDataStorage::Store(const BaseUserData& record) {
  try {
    if (!isLoadFailed && !unreadable.contains(record.id)) return WriteRow(record);
  } catch (const std::exception& failure) {
    Log::Error("Record {} of {} is not stored, what is there stays: {}", record.id, path(), failure.what());
  }
  DBHelper::NoteUnstored(path(), record.id);
  return false;
}
