#include "backend/Players.h"

#include <sqlite3.h>

#include "engine/base/Log.h"

class Players::Statement {
 public:
  Statement(sqlite3* database, const std::string& text) : database(database) {
    if (sqlite3_prepare_v2(database, text.c_str(), -1, &statement, nullptr) != SQLITE_OK) Fail();
  }
  Statement(const Statement&) = delete;
  ~Statement() { sqlite3_finalize(statement); }

  Statement& Bind(const std::string& value) {
    sqlite3_bind_text(statement, ++bound, value.data(), int(value.size()), SQLITE_TRANSIENT);
    return *this;
  }
  Statement& Bind(int32_t value) {
    sqlite3_bind_int(statement, ++bound, value);
    return *this;
  }
  bool Step() {
    int result = sqlite3_step(statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail();
    return result == SQLITE_ROW;
  }
  std::string Text(int column) {
    return {reinterpret_cast<const char*>(sqlite3_column_text(statement, column)),
            size_t(sqlite3_column_bytes(statement, column))};
  }
  int32_t Number(int column) { return sqlite3_column_int(statement, column); }

 private:
  void Fail() { Log::Error("[Players] {}", sqlite3_errmsg(database)); }
  sqlite3* database;
  sqlite3_stmt* statement = nullptr;
  int bound = 0;
};

Players::Players(const std::string& databaseFile) {
  if (sqlite3_open(databaseFile.c_str(), &database) != SQLITE_OK) {
    Log::Error("[Players] {}: {}", databaseFile, sqlite3_errmsg(database));
  }
  for (const char* table :
       {"players(id TEXT PRIMARY KEY, device TEXT, account TEXT, save TEXT, saveTime INTEGER)",
        "logs(title TEXT, body TEXT, file TEXT, oldFile TEXT)"}) {
    Statement(database, std::string("CREATE TABLE IF NOT EXISTS ") + table).Step();
  }
}

Players::~Players() { sqlite3_close(database); }

// Of several players on one device the last one saved counts.
std::optional<PlayerRow> Players::Find(const char* column, const std::string& value) {
  if (value.empty()) return {};
  Statement find(database, fmt::format("SELECT id, device, account, save, saveTime FROM players WHERE {} = ? "
                                       "ORDER BY saveTime DESC LIMIT 1",
                                       column));
  if (!find.Bind(value).Step()) return {};
  return PlayerRow{find.Text(0), find.Text(1), find.Text(2), find.Text(3), find.Number(4)};
}

void Players::Store(const PlayerRow& player) {
  Statement(database,
            "INSERT OR REPLACE INTO players(id, device, account, save, saveTime) VALUES(?, ?, ?, ?, ?)")
      .Bind(player.id)
      .Bind(player.device)
      .Bind(player.account)
      .Bind(player.save)
      .Bind(player.saveTime)
      .Step();
}

void Players::Remove(const std::string& id) {
  Statement(database, "DELETE FROM players WHERE id = ?").Bind(id).Step();
}

void Players::StoreLog(const std::string& title, const std::string& body, const std::string& file,
                       const std::string& oldFile) {
  Statement(database, "INSERT INTO logs VALUES(?, ?, ?, ?)")
      .Bind(title)
      .Bind(body)
      .Bind(file)
      .Bind(oldFile)
      .Step();
}
