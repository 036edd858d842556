/*
 * Runs SQL on one SQLite connection, directly or through an asynchronous connection, as chosen in
 * Open. A query or change is wrapped in a function that takes the connection; Await runs it and
 * answers a task, while Begin passes the result to a callback. Open has to come first. Close drops
 * the connection, and an asynchronous one is destroyed on another thread, whose future is kept:
 * the next Open, or the end of the provider, waits for it.
 */
#include "modules/data_management/SqliteDataProvider.h"

#include <future>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "modules/data_management/SqlQueries.h"
#include "storage/sqlite/SqliteAsyncConnection.h"

namespace DataManagement {

namespace {

const char* Mode(bool isAsync) { return isAsync ? "True" : "False"; }

// Only a SqliteError with one of these two messages is let through; any other exception counts as
// a failure. For those two, Await answers T() and a synchronous Begin ends without calling its
// action.
bool IsError(const std::exception& failure) {
  std::string_view message = failure.what();
  // SQLite's words for a statement that has ended and for success.
  return !dynamic_cast<const SqliteError*>(&failure) ||
         (message != "no more rows available" && message != "not an error");
}

void LogFailure(const std::string& family, const std::string& what, bool isAsync,
                const std::exception& failure) {
  auto* sqlite = dynamic_cast<const SqliteError*>(&failure);
  Log::Error("[SQLiteDataProvider:{}] Error {}, async: {}{}", family, what, Mode(isAsync),
             sqlite ? ", sqlResult: " + sqlite->result : "");
  // The message goes in as an argument, so that braces in it aren't taken for placeholders.
  Log::Error("{}", failure.what());
}

// The function owns its query and values, because an asynchronous connection may run it after the
// caller's own are gone.
auto ChangingRows(std::string query, std::vector<SqliteValue> values = {}) {
  return [query = std::move(query), values = std::move(values)](SqliteConnection& connection) {
    return connection.Execute(query, values);
  };
}

// T() is for a query without rows, such as one for a missing id. max(id) over an empty table still
// gives one row, holding NULL, so there the answer comes from First.
template <class T>
auto ReadingScalar(std::string query) {
  return [query = std::move(query)](SqliteConnection& connection) {
    auto statement = connection.Prepare(query);
    return statement.Step() ? statement.First<T>() : T();
  };
}

template <class T>
auto ReadingScalars(std::string query) {
  return [query = std::move(query)](SqliteConnection& connection) {
    std::vector<T> list;
    for (auto statement = connection.Prepare(query); statement.Step();) list.push_back(statement.First<T>());
    return list;
  };
}

}  // namespace

SqliteDataProvider::SqliteDataProvider() = default;
// Close only starts the end of an asynchronous connection; the wait comes afterwards, when the
// member closing is destroyed.
SqliteDataProvider::~SqliteDataProvider() {
  if (isOpen) Close();
}

void SqliteDataProvider::Open(const std::string& fileName, bool async) {
  if (fileName.empty()) return Log::Error("[SQLiteDataProvider:Open] File name for bb must be set");
  if (isOpen) return Log::Error("[SQLiteDataProvider:Open] Db already opened");
  // Blocks until a former asynchronous connection is gone, so that its work is finished before a
  // file is opened again.
  closing.reset();
  sqliteDbPath = fileName;
  isAsync = async;
  try {
    if (isAsync) {
      asyncConnection = std::make_unique<SqliteAsyncConnection>(sqliteDbPath);
    } else {
      connection = std::make_unique<SqliteConnection>(sqliteDbPath);
    }
  } catch (const std::exception& error) {
    Log::Error("[SQLiteDataProvider:Open] Error open db file: {}, async: {}", sqliteDbPath, Mode(isAsync));
    Log::Error("{}", error.what());
    throw;
  }
  // Set only once a connection exists: after a failed open the provider counts as closed, and Open
  // may be called again.
  isOpen = true;
  Log::Info("[SQLiteDataProvider:Open] Db open. Path = {}, async: {}", sqliteDbPath, Mode(isAsync));
}

void SqliteDataProvider::Close() {
  if (!isOpen) return Log::Warning("[SQLiteDataProvider:Close] Db already closed");
  isOpen = false;
  connection.reset();
  if (asyncConnection) {
    // The move leaves asyncConnection null at once, so later calls find none while the old one is
    // destroyed on the new thread. A future from std::async blocks in its destructor until that
    // thread is done, which is what makes closing.reset() a wait.
    auto close = [last = std::move(asyncConnection)]() mutable { last.reset(); };
    closing = std::make_shared<std::future<void>>(std::async(std::launch::async, std::move(close)));
  }
  Log::Info("[SQLiteDataProvider:Close] Db close. Path = {}, async: {}", sqliteDbPath, Mode(isAsync));
}

SqliteConnection& SqliteDataProvider::Connection() {
  if (!connection) throw std::logic_error("no database is open");
  return *connection;
}

// The arguments are taken by value, since the coroutine may need them after the caller has
// returned. After Close a synchronous provider fails with the logic_error of Connection, which is
// logged and thrown on, while an asynchronous one answers T(), for example 0 for an int.
template <class T>
Task<T> SqliteDataProvider::Await(std::string family, std::string query, Work<T> work) {
  bool async = isAsync;  // the provider may be gone when the result arrives
  try {
    if (!async) co_return work(Connection());
    if (!asyncConnection) co_return T();
    co_return co_await asyncConnection->Run(std::move(work));
  } catch (const std::exception& failure) {
    if (!IsError(failure)) co_return T();
    LogFailure(family, query.empty() ? "executing transaction" : "awaitask executing query: " + query, async,
               failure);
    throw;
  }
}

template <class T>
void SqliteDataProvider::Begin(const std::string& family, const std::string& query, Work<T> work,
                               Action<T> action) {
  if (isAsync) {
    // Has to work without captures: they would live in the lambda object, which is gone once Begin
    // returns, whereas parameters are kept in the coroutine until the result is there.
    auto handOver = [](Task<T> result, Action<T> action) -> Task<> {
      T value = co_await result;
      if (action) action(std::move(value));
    };
    if (asyncConnection) handOver(asyncConnection->Run(std::move(work)), std::move(action)).Forget();
    return;
  }
  try {
    T value = work(Connection());
    if (action) action(std::move(value));
  } catch (const std::exception& failure) {
    if (!IsError(failure)) return;
    // The log has always had the other word for lists that SQLite refuses.
    bool isRefusedList = family == "QueryScalars" && dynamic_cast<const SqliteError*>(&failure);
    LogFailure(family, (isRefusedList ? "awaitask executing query: " : "action executing query: ") + query,
               false, failure);
    throw;
  }
}

Task<int> SqliteDataProvider::Execute(const std::string& query) {
  return Await<int>("Execute", query, ChangingRows(query));
}
void SqliteDataProvider::Execute(const std::string& query, Action<int> action) {
  Begin<int>("Execute", query, ChangingRows(query), std::move(action));
}
Task<int> SqliteDataProvider::ExecuteParams(const std::string& query, std::vector<SqliteValue> values) {
  return Await<int>("ExecuteParams", query, ChangingRows(query, std::move(values)));
}
void SqliteDataProvider::ExecuteParams(const std::string& query, Action<int> action,
                                       std::vector<SqliteValue> values) {
  Begin<int>("ExecuteParams", query, ChangingRows(query, std::move(values)), std::move(action));
}

template <class T>
Task<T> SqliteDataProvider::ExecuteScalar(const std::string& query) {
  return Await<T>("ExecuteScalar", query, ReadingScalar<T>(query));
}
template <class T>
void SqliteDataProvider::ExecuteScalar(const std::string& query, Action<T> action) {
  Begin<T>("ExecuteScalar", query, ReadingScalar<T>(query), std::move(action));
}
template <class T>
Task<std::vector<T>> SqliteDataProvider::QueryScalars(const std::string& query) {
  return Await<std::vector<T>>("QueryScalars", query, ReadingScalars<T>(query));
}
template <class T>
void SqliteDataProvider::QueryScalars(const std::string& query, Action<std::vector<T>> action) {
  Begin<std::vector<T>>("QueryScalars", query, ReadingScalars<T>(query), std::move(action));
}

// The templates are defined in this source file, so other files can link only to the types
// instantiated here. A further type needs its own line below, otherwise calls with it compile but
// don't link.
#define SCALAR(T)                                                                     \
  template Task<T> SqliteDataProvider::ExecuteScalar(const std::string&);             \
  template void SqliteDataProvider::ExecuteScalar(const std::string&, Action<T>);     \
  template Task<std::vector<T>> SqliteDataProvider::QueryScalars(const std::string&); \
  template void SqliteDataProvider::QueryScalars(const std::string&, Action<std::vector<T>>);
SCALAR(int)
SCALAR(std::string)
SCALAR(std::vector<uint8_t>)

Task<int> SqliteDataProvider::GetMaxId(const std::string& tableName) {
  // For the table BattlePass the text becomes "SELECT max(id) AS max FROM BattlePass;". The name
  // goes in unquoted, so it must be a plain SQL identifier.
  auto query = Compose(SqlQueries::SqlGetMaxId, {tableName});
  return Await<int>("GetMaxId", query, ReadingScalar<int>(query));
}
void SqliteDataProvider::GetMaxId(const std::string& tableName, Action<int> action) {
  auto query = Compose(SqlQueries::SqlGetMaxId, {tableName});
  Begin<int>("GetMaxId", query, ReadingScalar<int>(query), std::move(action));
}

Task<> SqliteDataProvider::RunInTransaction(std::function<void(SqliteConnection&)> action) {
  co_await Await<int>("RunInTransaction", "", [action = std::move(action)](SqliteConnection& connection) {
    connection.RunInTransaction(action);
    return 0;
  });
}

}  // namespace DataManagement
