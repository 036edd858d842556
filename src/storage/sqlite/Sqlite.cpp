#include "storage/sqlite/Sqlite.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

#include <sqlite3.h>

namespace {

constexpr int kBusyMilliseconds = 2000;
constexpr auto kCheckpointPause = std::chrono::milliseconds(500);

// Moves what was committed into the database file, on a thread of its own: done by the writer it would cost a
// frame.
class Checkpoints {
 public:
  explicit Checkpoints(const std::string& path) : thread([this, path] { Work(path); }) {}
  ~Checkpoints() {
    {
      std::lock_guard guard(lock);
      isEnding = true;
    }
    wake.notify_all();
    thread.join();
  }

 private:
  void Work(const std::string& path) {
    sqlite3* database = nullptr;
    if (sqlite3_open(path.c_str(), &database) == SQLITE_OK) {
      std::unique_lock guard(lock);
      while (!wake.wait_for(guard, kCheckpointPause, [this] { return isEnding; })) {
        sqlite3_wal_checkpoint_v2(database, nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr);
      }
    }
    sqlite3_close(database);
  }
  std::mutex lock;
  std::condition_variable wake;
  bool isEnding = false;
  std::thread thread;
};

std::string ResultName(int result) {
  static constexpr std::string_view kNames[] = {
      "OK",        "ERROR",      "INTERNAL", "PERM",     "ABORT", "BUSY",     "LOCKED",   "NOMEM", "READONLY",
      "INTERRUPT", "IOERR",      "CORRUPT",  "NOTFOUND", "FULL",  "CANTOPEN", "PROTOCOL", "EMPTY", "SCHEMA",
      "TOOBIG",    "CONSTRAINT", "MISMATCH", "MISUSE",   "NOLFS", "AUTH",     "FORMAT",   "RANGE", "NOTADB"};
  auto code = size_t(result & 0xff);  // what stands above only details it
  return "SQLITE_" + (code < std::size(kNames) ? std::string(kNames[code]) : std::to_string(result));
}

}  // namespace

SqliteStatement::SqliteStatement(sqlite3* database, std::string_view sql) : database(database) {
  sqlite3_stmt* prepared = nullptr;
  Check(sqlite3_prepare_v2(database, sql.data(), int(sql.size()), &prepared, nullptr));
  statement.reset(prepared);
}

void SqliteStatement::Finalize::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

void SqliteStatement::Check(int result) const {
  if (result != SQLITE_OK && result != SQLITE_ROW && result != SQLITE_DONE) {
    throw SqliteError(sqlite3_errmsg(database), ResultName(result));
  }
}

void SqliteStatement::Bind(int64_t value) { Check(sqlite3_bind_int64(statement.get(), ++bound, value)); }
void SqliteStatement::Bind(std::string_view value) {
  Check(sqlite3_bind_text(statement.get(), ++bound, value.data(), int(value.size()), SQLITE_TRANSIENT));
}
void SqliteStatement::Bind(const std::vector<uint8_t>& value) {
  Check(sqlite3_bind_blob(statement.get(), ++bound, value.data(), int(value.size()), SQLITE_TRANSIENT));
}

bool SqliteStatement::Step() {
  int result = sqlite3_step(statement.get());
  Check(result);
  return result == SQLITE_ROW;
}

int SqliteStatement::IndexOf(std::string_view column) const {
  for (int i = 0; i < sqlite3_column_count(statement.get()); ++i) {
    if (column == sqlite3_column_name(statement.get(), i)) return i;
  }
  throw SqliteError("no column " + std::string(column));
}

int64_t SqliteStatement::Integer(std::string_view column) const {
  return sqlite3_column_int64(statement.get(), IndexOf(column));
}
static std::string TextOf(sqlite3_stmt* statement, int index) {
  auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, index));
  return text ? std::string(text, size_t(sqlite3_column_bytes(statement, index))) : "";
}
std::string SqliteStatement::Text(std::string_view column) const {
  return TextOf(statement.get(), IndexOf(column));
}
static std::vector<uint8_t> BytesOf(sqlite3_stmt* statement, int index) {
  auto* bytes = static_cast<const uint8_t*>(sqlite3_column_blob(statement, index));
  return std::vector<uint8_t>(bytes, bytes + sqlite3_column_bytes(statement, index));
}
std::vector<uint8_t> SqliteStatement::Bytes(std::string_view column) const {
  return BytesOf(statement.get(), IndexOf(column));
}
bool SqliteStatement::IsNull(std::string_view column) const {
  return sqlite3_column_type(statement.get(), IndexOf(column)) == SQLITE_NULL;
}

template <>
int SqliteStatement::First() const {
  return sqlite3_column_int(statement.get(), 0);
}
template <>
std::string SqliteStatement::First() const {
  return TextOf(statement.get(), 0);
}
template <>
std::vector<uint8_t> SqliteStatement::First() const {
  return BytesOf(statement.get(), 0);
}

SqliteConnection::SqliteConnection(const std::string& path) {
  sqlite3* opened = nullptr;
  int result = sqlite3_open(path.c_str(), &opened);
  database.reset(opened);
  if (result != SQLITE_OK)
    throw SqliteError(opened ? sqlite3_errmsg(opened) : "out of memory", ResultName(result));
  sqlite3_busy_timeout(opened, kBusyMilliseconds);
  Execute("PRAGMA journal_mode=WAL");
  Execute("PRAGMA synchronous=NORMAL");
  Execute("PRAGMA wal_autocheckpoint=0");
  checkpoints = std::make_shared<Checkpoints>(path);
}

void SqliteConnection::Close::operator()(sqlite3* database) const { sqlite3_close_v2(database); }

int SqliteConnection::Execute(std::string_view sql, const std::vector<SqliteValue>& values) {
  int before = sqlite3_total_changes(database.get());
  auto statement = Prepare(sql);
  for (auto& value : values) std::visit([&](auto& held) { statement.Bind(held); }, value);
  while (statement.Step()) {
  }
  return sqlite3_total_changes(database.get()) - before;
}

void SqliteConnection::RunInTransaction(const std::function<void(SqliteConnection&)>& action) {
  Execute("BEGIN IMMEDIATE");
  try {
    action(*this);
    Execute("COMMIT");
  } catch (...) {
    if (!sqlite3_get_autocommit(database.get())) Execute("ROLLBACK");
    throw;
  }
}
