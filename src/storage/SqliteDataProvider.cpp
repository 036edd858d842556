#include "storage/SqliteDataProvider.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "storage/SQLQueries.h"

namespace Database {

SqliteDataProvider::~SqliteDataProvider() {
  if (isOpen) Close();
}

void SqliteDataProvider::Open(const std::string& dbFileName) {
  if (dbFileName.empty())
    throw std::invalid_argument("[SQLiteDataProvider::Open] File name for DB must be set");
  if (wasTried) throw std::logic_error("[SQLiteDataProvider::Open] DB already opened");
  path = dbFileName;
  wasTried = true;
  try {
    connection = std::make_unique<SqliteConnection>(path);
    isOpen = true;
    Log::Info("[SQLiteDataProvider::Open] DB open. Path = {}", path);
  } catch (const SqliteError& error) {
    Log::Error("[SQLiteDataProvider::Open] Error open DB file: {}", path);
    Log::Error("{}", error.what());
  }
}

void SqliteDataProvider::Close() {
  if (!isOpen) {
    Log::Warning("[SQLiteDataProvider::Close] DB already closed");
    return;
  }
  isOpen = wasTried = false;
  connection.reset();
  Log::Info("[SQLiteDataProvider::Close] DB close. Path = {}", path);
}

void SqliteDataProvider::BeginTransaction() {
  if (++transactionDepth == 1) Execute(SQLQueries::SQL_BEGIN_TRANSACTION);
}

bool SqliteDataProvider::CommitTransaction() {
  if (transactionDepth == 0) return true;
  return --transactionDepth > 0 || Execute(SQLQueries::SQL_COMMIT);
}

void SqliteDataProvider::RollbackTransaction() {
  transactionDepth = 0;
  Execute(SQLQueries::SQL_ROLLBACK);
}

bool SqliteDataProvider::Execute(const std::string& sqlQuery, const StatementAction& prepare,
                                 const StatementAction& result) {
  try {
    if (!connection) throw SqliteError("the database is not open");
    if (!result) {
      connection->Run(sqlQuery, prepare);
      return true;
    }
    auto statement = connection->Prepare(sqlQuery);
    if (prepare) prepare(statement);
    while (statement.Step()) result(statement);
    return true;
  } catch (const std::exception& error) {
    Log::Error("[SQLiteDataProvider::Execute. Error executing query]: {}", sqlQuery);
    Log::Error("{}", error.what());
    return false;
  }
}

int SqliteDataProvider::GetMaxId(const std::string& tableName) {
  std::string query = Compose(SQLQueries::SQL_GET_MAX_ID, {tableName});
  try {
    if (!connection) throw SqliteError("the database is not open");
    auto statement = connection->Prepare(query);
    return statement.Step() ? int(statement.Integer(SQLQueries::SQL_FIELD_MAX_ID)) : 0;  // NULL reads as 0
  } catch (const std::exception& error) {
    Log::Error("[SQLiteDataProvider::GetMaxId. Error executing query]: {}", query);
    Log::Error("{}", error.what());
    return 0;
  }
}

}  // namespace Database
