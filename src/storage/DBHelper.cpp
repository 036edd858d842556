#include "storage/DBHelper.h"

#include <filesystem>
#include <optional>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "services/Settings.h"

namespace DBHelper {

static bool IsSound(Database::SqliteDataProvider& provider) {
  bool isSound = false;
  provider.Execute("PRAGMA quick_check(1)", {},
                   [&](SqliteStatement& row) { isSound = row.First<std::string>() == "ok"; });
  return isSound;
}

// The records of a damaged file can come back from the backend, but only into a sound one.
static void SetAside(const std::string& path) {
  Log::Error("[DBHelper] {} is damaged: it stays as {}.damaged, and a new one begins", path, path);
  std::error_code failure;
  for (std::string part : {"", "-wal", "-shm"}) {
    std::filesystem::rename(path + part, path + ".damaged" + part, failure);
  }
}

Database::SqliteDataProvider& Provider() {
  struct Opened {
    std::optional<Database::SqliteDataProvider> provider;
    Opened() {
      std::string path = Run::Get<Settings>().home + "/user.sqlite";
      provider.emplace().Open(path);
      if (IsSound(*provider) || !std::filesystem::exists(path)) return;
      provider.reset();
      SetAside(path);
      provider.emplace().Open(path);
    }
  };
  return *Run::Get<Opened>().provider;
}

static bool InTransaction(const std::string& query,
                          const Database::SqliteDataProvider::StatementAction& prepare) {
  auto& provider = Provider();
  provider.BeginTransaction();
  if (provider.Execute(query, prepare) && provider.CommitTransaction()) return true;
  provider.RollbackTransaction();
  return false;
}

bool SaveRow(const std::string& table, const std::pair<int, std::string>& row) {
  return InTransaction(Compose(SQLQueries::SQL_SAVE_OBJECT, {table, dataField}),
                       [&](SqliteStatement& statement) {
                         statement.Bind(int64_t(row.first));
                         statement.Bind(row.second);
                       });
}

void RemoveRow(const std::string& table, int id) {
  InTransaction(Compose(SQLQueries::SQL_REMOVE_OBJECT, {table, std::to_string(id)}), {});
}

}  // namespace DBHelper
