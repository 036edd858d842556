#include "storage/sqlite/Sqlite.h"

#include <condition_variable>
#include <mutex>
#include <thread>

#include <sqlite3.h>

namespace {

constexpr int kBusyMilliseconds = 2000;
constexpr int kMostWaitingPages = 1000;
constexpr size_t kMostPrepared = 100;

// Moves what was committed into the database file, on a thread of its own: done by the writer it would cost a
// frame. So would doing it often, as the first commit after it waits for the disk.
class Checkpoints {
 public:
  Checkpoints(sqlite3* writer, const std::string& path)
      : writer(writer), thread([this, path](const std::stop_token& stop) { Work(path, stop); }) {
    sqlite3_wal_hook(writer, &Committed, this);
  }
  ~Checkpoints() { sqlite3_wal_hook(writer, nullptr, nullptr); }

 private:
  static int Committed(void* self, sqlite3*, const char*, int waitingPages) {
    if (waitingPages >= kMostWaitingPages) static_cast<Checkpoints*>(self)->Wake();
    return SQLITE_OK;
  }
  void Wake() {
    std::lock_guard guard(lock);
    isDue = true;
    wake.notify_one();
  }
  void Work(const std::string& path, const std::stop_token& stop) {
    sqlite3* database = nullptr;
    sqlite3_open(path.c_str(), &database);
    std::unique_lock guard(lock);
    while (wake.wait(guard, stop, [this] { return isDue; })) {
      isDue = false;
      guard.unlock();
      // SQLite moves nothing for a connection that has never read.
      sqlite3_exec(database, "SELECT 1 FROM sqlite_master LIMIT 1", nullptr, nullptr, nullptr);
      sqlite3_wal_checkpoint_v2(database, nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr);
      guard.lock();
    }
    sqlite3_close(database);
  }

  sqlite3* writer;
  std::mutex lock;
  std::condition_variable_any wake;
  bool isDue = false;
  std::jthread thread;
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

void SqliteStatement::Reset() {
  sqlite3_reset(statement.get());
  bound = 0;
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
  checkpoints = std::make_shared<Checkpoints>(opened, path);
}

void SqliteConnection::Close::operator()(sqlite3* database) const { sqlite3_close_v2(database); }

void SqliteConnection::Run(std::string_view sql, const std::function<void(SqliteStatement&)>& bind) {
  auto found = prepared.find(sql);
  if (found == prepared.end()) {
    if (prepared.size() == kMostPrepared) prepared.clear();
    found = prepared.emplace(sql, Prepare(sql)).first;
  }
  struct ResetAtEnd {  // it would go on holding its locks
    SqliteStatement& statement;
    ~ResetAtEnd() { statement.Reset(); }
  } running{found->second};
  if (bind) bind(running.statement);
  while (running.statement.Step()) {
  }
}

int SqliteConnection::Execute(std::string_view sql, const std::vector<SqliteValue>& values) {
  int before = sqlite3_total_changes(database.get());
  Run(sql, [&](SqliteStatement& statement) {
    for (auto& value : values) std::visit([&](auto& held) { statement.Bind(held); }, value);
  });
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
