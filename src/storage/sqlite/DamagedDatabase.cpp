#include "storage/sqlite/DamagedDatabase.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "storage/sqlite/Sqlite.h"

// What fails for another reason, such as a full disk, may be read the next time.
static bool IsDamaged(const std::string& path) {
  try {
    SqliteConnection connection(path);
    auto check = connection.Prepare("PRAGMA quick_check(1)");
    return !check.Step() || check.First<std::string>() != "ok";
  } catch (const SqliteError& error) {
    return error.result == "SQLITE_NOTADB" || error.result == "SQLITE_CORRUPT";
  }
}

void SetAsideIfDamaged(const std::string& path) {
  if (!std::filesystem::exists(path) || !IsDamaged(path)) return;
  Log::Error("The database {} is damaged: it stays as {}.damaged, and a new one begins", path, path);
  std::error_code failure;
  for (std::string part : {"", "-wal", "-shm"}) {
    std::filesystem::rename(path + part, path + ".damaged" + part, failure);
  }
}
