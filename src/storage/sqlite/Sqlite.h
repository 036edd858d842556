// A thin layer over SQLite. Whatever SQLite refuses is thrown as a SqliteError with its own words.
#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

struct SqliteError : std::runtime_error {
  explicit SqliteError(const std::string& message, std::string result = "SQLITE_ERROR")
      : std::runtime_error(message), result(std::move(result)) {}
  std::string result;  // SQLite's name for the kind of failure
};

using SqliteValue = std::variant<int64_t, std::string, std::vector<uint8_t>>;

class SqliteStatement {
 public:
  SqliteStatement(sqlite3* database, std::string_view sql);

  // Each takes the next "?" of the statement.
  void Bind(int64_t value);
  void Bind(std::string_view value);
  void Bind(const std::vector<uint8_t>& value);

  bool Step();   // false when there is no further row
  void Reset();  // for other values
  int64_t Integer(std::string_view column) const;
  std::string Text(std::string_view column) const;
  std::vector<uint8_t> Bytes(std::string_view column) const;
  // The first column as int, std::string or bytes; a NULL is 0 or empty.
  template <class T>
  T First() const;

 private:
  int IndexOf(std::string_view column) const;
  void Check(int result) const;
  struct Finalize {
    void operator()(sqlite3_stmt* statement) const;
  };
  sqlite3* database;
  std::unique_ptr<sqlite3_stmt, Finalize> statement;
  int bound = 0;
};

class SqliteConnection {
 public:
  // Creates the file if it is missing. Commits are safe against the end of the process at any moment.
  explicit SqliteConnection(const std::string& path);

  SqliteStatement Prepare(std::string_view sql) { return SqliteStatement(database.get(), sql); }
  // Runs the whole statement, which stays prepared for the next time.
  void Run(std::string_view sql, const std::function<void(SqliteStatement&)>& bind = {});
  // The same; the values take its "?" in their order. Answers the number of rows that it changed.
  int Execute(std::string_view sql, const std::vector<SqliteValue>& values = {});
  // Commits when the action returns; when it throws, nothing of it remains.
  void RunInTransaction(const std::function<void(SqliteConnection&)>& action);

 private:
  struct Close {
    void operator()(sqlite3* database) const;
  };
  std::unique_ptr<sqlite3, Close> database;
  std::map<std::string, SqliteStatement, std::less<>> prepared;
  std::shared_ptr<void> checkpoints;
};
