#include "storage/sqlite/DamagedDatabase.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "storage/sqlite/Sqlite.h"

static const std::string kParts[] = {"", "-wal", "-shm"};

static bool CanBeginAnother(const std::string& path) {
  bool canBegin = true;
  try {
    SqliteConnection another(path);
  } catch (const SqliteError&) {
    canBegin = false;
  }
  for (auto& part : kParts) std::filesystem::remove(path + part);
  return canBegin;
}

// What can't be read because another program has it, or on a full disk, may be read the next time.
static bool IsDamaged(const std::string& path) {
  try {
    SqliteConnection connection(path);
    auto check = connection.Prepare("PRAGMA quick_check(1)");
    return !check.Step() || check.First<std::string>() != "ok";
  } catch (const SqliteError& error) {
    return error.result != "SQLITE_BUSY" && CanBeginAnother(path + ".new");
  }
}

void SetAsideIfDamaged(const std::string& path) {
  if (!std::filesystem::exists(path) || !IsDamaged(path)) return;
  Log::Error("The database {} is damaged: it stays as {}.damaged, and a new one begins", path, path);
  std::error_code failure;
  for (auto& part : kParts) std::filesystem::rename(path + part, path + ".damaged" + part, failure);
}
