#include "storage/DBHelper.h"

#include "engine/base/Run.h"
#include "services/Settings.h"
#include "storage/sqlite/DamagedDatabase.h"

namespace DBHelper {

Database::SqliteDataProvider& Provider() {
  struct Opened {
    Database::SqliteDataProvider provider;
    Opened() {
      std::string path = Settings::Get().home + "/user.sqlite";
      SetAsideIfDamaged(path);
      provider.Open(path);
    }
  };
  return Run::Get<Opened>().provider;
}

void AllOrNothing(const std::function<void()>& action) {
  auto& provider = Provider();
  provider.BeginTransaction();
  try {
    action();
  } catch (...) {
    provider.RollbackTransaction();
    throw;
  }
  if (!provider.CommitTransaction()) provider.RollbackTransaction();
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
