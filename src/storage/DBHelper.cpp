#include "storage/DBHelper.h"

#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "services/Settings.h"
#include "storage/sqlite/DamagedDatabase.h"

namespace DBHelper {

Database::SqliteDataProvider& Provider() {
  struct Opened {
    Database::SqliteDataProvider provider;
    Opened() {
      SetAsideIfDamaged(Path());
      provider.Open(Path());
    }
  };
  return Run::Get<Opened>().provider;
}

struct Writing {
  bool hasFailed = false;
  std::set<std::pair<std::string, int>> unstored;  // table and id
  int actions = 0;                                 // that go on, one within another
  std::set<std::string> changed;                   // tables, since the outermost of them began
  Event<> again;
  Event<const std::set<std::string>&> undone;

  // One of the action's writes has failed. What else belongs to it is then written together, by
  // OnWritesAgain.
  bool IsLost() const { return actions > 0 && !Provider().IsInTransaction(); }
};
Event<>& OnWritesAgain() { return Run::Get<Writing>().again; }
Event<const std::set<std::string>&>& OnUndone() { return Run::Get<Writing>().undone; }
bool IsAllWritten() { return !Run::Get<Writing>().hasFailed && Run::Get<Writing>().unstored.empty(); }
bool WaitForDisk() { return IsAllWritten() && Provider().Execute("PRAGMA wal_checkpoint"); }
void NoteUnstored(const std::string& table, int id) {
  Run::Get<Writing>().unstored.emplace(table, id);
  Run::Get<Writing>().changed.insert(table);
}

// Takes back what was written since the innermost action began, and then what the game has of it.
static void Undo(bool wasAllWritten) {
  auto& provider = Provider();
  auto& writing = Run::Get<Writing>();
  if (writing.actions > 0 && provider.IsInTransaction()) {
    provider.Execute("ROLLBACK TO part");
    provider.Execute("RELEASE part");
    provider.CommitTransaction();
  } else if (provider.IsInTransaction()) {
    provider.RollbackTransaction();
  }
  writing.hasFailed = !wasAllWritten || writing.IsLost();
  if (writing.hasFailed) return;  // the game knows more than the database
  writing.unstored.clear();
  writing.undone.Raise(std::set(writing.changed));
}

void AllOrNothing(const std::function<void()>& action) {
  auto& provider = Provider();
  auto& writing = Run::Get<Writing>();
  if (writing.IsLost()) return action();
  bool isPart = writing.actions > 0, wasAllWritten = IsAllWritten();
  if (!isPart) writing.changed.clear();
  provider.BeginTransaction();
  if (isPart) provider.Execute("SAVEPOINT part");
  ++writing.actions;
  try {
    action();
  } catch (...) {
    --writing.actions;
    Undo(wasAllWritten);
    throw;
  }
  bool isLost = writing.IsLost();
  --writing.actions;
  if (isLost) return;
  if (isPart) provider.Execute("RELEASE part");
  if (provider.CommitTransaction()) return;
  provider.RollbackTransaction();
  writing.hasFailed = true;
}

bool HasRoom() {
  constexpr size_t kNeeded = 1 << 20;
  std::string trial = Settings::Get().home + "/room.unfinished";
  std::error_code failure;
  bool hasRoom = WriteFile(trial, std::string(kNeeded, ' '));
  std::filesystem::remove(trial, failure);
  return hasRoom;
}

bool CanWrite() { return HasRoom() && CanWriteDatabase(Path()); }

// A statement is a transaction of its own. Inside another one it takes that with it if it fails.
static bool Write(const std::string& query,
                  const Database::SqliteDataProvider::StatementAction& prepare = {}) {
  auto& provider = Provider();
  auto& writing = Run::Get<Writing>();
  if (writing.IsLost()) return false;
  if (!provider.Execute(query, prepare)) {
    writing.hasFailed = true;
    if (provider.IsInTransaction()) provider.RollbackTransaction();
    return false;
  }
  if (!provider.IsInTransaction() && std::exchange(writing.hasFailed, false)) writing.again.Raise();
  return true;
}

bool SaveRow(const std::string& table, const std::pair<int, std::string>& row) {
  Run::Get<Writing>().unstored.erase({table, row.first});
  Run::Get<Writing>().changed.insert(table);
  return Write(Compose(SQLQueries::SQL_SAVE_OBJECT, {table, dataField}), [&](SqliteStatement& statement) {
    statement.Bind(int64_t(row.first));
    statement.Bind(row.second);
  });
}

void RemoveRow(const std::string& table, int id) {
  Run::Get<Writing>().changed.insert(table);
  Write(Compose(SQLQueries::SQL_REMOVE_OBJECT, {table, std::to_string(id)}));
}

int SaveTime() {
  int time = 0;
  Provider().Execute("PRAGMA user_version", {},
                     [&](SqliteStatement& version) { time = version.First<int>(); });
  return time;
}
void SetSaveTime(int time) { Provider().Execute("PRAGMA user_version = " + std::to_string(time)); }

std::string Path() { return Settings::Get().home + "/user.sqlite"; }

}  // namespace DBHelper
