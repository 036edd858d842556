#include "storage/sqlite/DamagedDatabase.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "storage/sqlite/Sqlite.h"

// What can't be read for want of room or of a permission, or because another program has it, may be read the
// next time.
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

bool CanWriteDatabase(const std::string& path) {
  SetAsideIfDamaged(path);
  try {
    SqliteConnection(path).RunInTransaction([](SqliteConnection& database) {
      database.Execute("CREATE TABLE trial (id)");
      database.Execute("DROP TABLE trial");
    });
    return true;
  } catch (const SqliteError& error) {
    Log::Error("{} can't be written: {}", path, error.what());
    return false;
  }
}

void KeepCopyOfDamaged(const std::string& path) {
  std::error_code failure;
  std::filesystem::remove(path + ".damaged", failure);
  try {
    SqliteConnection(path).Execute("VACUUM INTO ?", {path + ".damaged"});
  } catch (const SqliteError& error) {
    Log::Error("There is no copy of the damaged {}: {}", path, error.what());
  }
}
