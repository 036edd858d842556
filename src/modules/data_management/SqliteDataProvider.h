// The modules' own database "user_1.bin". The players' records have another one, with a provider of the same
// name.
#pragma once
#include "modules/data_management/ISqliteDataProvider.h"
#include "storage/sqlite/Sqlite.h"

class SqliteAsyncConnection;

namespace DataManagement {

// Has one connection, which works on the calling thread or on one of its own. Statements run in the order in
// which they were given. With an action each call returns at once and hands the result over when it is there;
// without one it answers a task. Failures are logged and go on to the caller.
class SqliteDataProvider : public ISqliteDataProvider {
 public:
  template <class T>
  using Action = std::function<void(T)>;

  SqliteDataProvider();
  ~SqliteDataProvider() override;  // waits until all that was begun is written

  bool IsOpen() const override { return isOpen; }
  void Open(const std::string& fileName, bool isAsync) override;
  void Close() override;

  // The number of rows that were changed.
  Task<int> Execute(const std::string& query);
  void Execute(const std::string& query, Action<int> action);
  Task<int> ExecuteParams(const std::string& query, std::vector<SqliteValue> values);
  void ExecuteParams(const std::string& query, Action<int> action, std::vector<SqliteValue> values);

  // The first column of the first row, or of all rows, as int, std::string or bytes. Where there is none: 0
  // or empty.
  template <class T>
  Task<T> ExecuteScalar(const std::string& query);
  template <class T>
  void ExecuteScalar(const std::string& query, Action<T> action);
  template <class T>
  Task<std::vector<T>> QueryScalars(const std::string& query);
  template <class T>
  void QueryScalars(const std::string& query, Action<std::vector<T>> action);

  Task<int> GetMaxId(const std::string& tableName) override;
  void GetMaxId(const std::string& tableName, Action<int> action) override;

  // All that the action does takes effect, or nothing if it throws. It may run on another thread.
  Task<> RunInTransaction(std::function<void(SqliteConnection&)> action);

 private:
  template <class T>
  using Work = std::function<T(SqliteConnection&)>;
  template <class T>
  Task<T> Await(std::string family, std::string query, Work<T> work);
  template <class T>
  void Begin(const std::string& family, const std::string& query, Work<T> work, Action<T> action);
  SqliteConnection& Connection();

  bool isOpen = false, isAsync = false;
  std::string sqliteDbPath;
  std::unique_ptr<SqliteConnection> connection;
  std::unique_ptr<SqliteAsyncConnection> asyncConnection;
  std::shared_ptr<void> closing;  // its end waits until the former connection is closed
};

}  // namespace DataManagement
