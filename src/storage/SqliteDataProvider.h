// The record database "user.sqlite": one connection on the main thread that counts nested transactions. The
// modules' own database has a provider of the same name; namespaces tell them apart.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "storage/sqlite/Sqlite.h"

namespace Database {

class SqliteDataProvider {
 public:
  using StatementAction = std::function<void(SqliteStatement&)>;

  ~SqliteDataProvider();

  void Open(const std::string& dbFileName);  // throws where no name is given or a database is open already
  void Close();
  bool IsOpen() const { return isOpen; }

  bool IsInTransaction() const { return transactionDepth > 0; }
  void BeginTransaction();
  bool CommitTransaction();  // false: SQLite refused the outermost commit
  void RollbackTransaction();

  // Runs the statement: prepare binds its parameters, result sees each row. A failure is logged and answers
  // false.
  bool Execute(const std::string& sqlQuery, const StatementAction& prepare = {},
               const StatementAction& result = {});
  int GetMaxId(const std::string& tableName);

 private:
  std::string path;
  std::unique_ptr<SqliteConnection> connection;
  int transactionDepth = 0;
  bool isOpen = false, wasTried = false;
};

}  // namespace Database
