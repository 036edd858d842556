#include "backend/Players.h"

#include <fmt/format.h>

#include "storage/sqlite/DamagedDatabase.h"

// A player once had a single account, in his own row.
static void TakeOverAccounts(SqliteConnection& database) {
  if (!database.Prepare("SELECT * FROM pragma_table_info('players') WHERE name = 'account'").Step()) return;
  database.RunInTransaction([](SqliteConnection& database) {
    database.Execute("INSERT OR IGNORE INTO accounts SELECT account, id FROM players WHERE account <> ''");
    database.Execute("ALTER TABLE players DROP COLUMN account");
  });
}

// Opened by the first command that needs it: when the game starts, the disk may be full.
SqliteConnection& Players::Database() {
  if (database) return *database;
  SetAsideIfDamaged(databaseFile);
  auto opened = std::make_unique<SqliteConnection>(databaseFile);
  opened->Execute(
      "CREATE TABLE IF NOT EXISTS "
      "players(id TEXT PRIMARY KEY, device TEXT, save TEXT, saveTime INTEGER)");
  opened->Execute("CREATE INDEX IF NOT EXISTS playersByDevice ON players(device)");
  opened->Execute("CREATE TABLE IF NOT EXISTS accounts(account TEXT PRIMARY KEY, player TEXT)");
  TakeOverAccounts(*opened);
  opened->Execute("CREATE TABLE IF NOT EXISTS logs(title TEXT, body TEXT, file TEXT, oldFile TEXT)");
  return *(database = std::move(opened));
}

// Of several players on one device the last one saved counts.
std::optional<PlayerRow> Players::Find(const char* condition, const std::string& value) {
  if (value.empty()) return {};
  auto row = Database().Prepare(
      fmt::format("SELECT * FROM players WHERE {} ORDER BY saveTime DESC LIMIT 1", condition));
  row.Bind(value);
  if (!row.Step()) return {};
  return PlayerRow{.id = row.Text("id"),
                   .device = row.Text("device"),
                   .save = row.Text("save"),
                   .saveTime = int32_t(row.Integer("saveTime"))};
}

void Players::Store(const PlayerRow& player) {
  Database().Execute("INSERT OR REPLACE INTO players(id, device, save, saveTime) VALUES(?, ?, ?, ?)",
                     {player.id, player.device, player.save, player.saveTime});
}

void Players::Link(const std::string& account, const std::string& id) {
  if (!account.empty()) Database().Execute("INSERT OR REPLACE INTO accounts VALUES(?, ?)", {account, id});
}

void Players::Remove(const std::string& id) {
  Database().Execute("DELETE FROM accounts WHERE player = ?", {id});
  Database().Execute("DELETE FROM players WHERE id = ?", {id});
}

void Players::StoreLog(const std::string& title, const std::string& body, const std::string& file,
                       const std::string& oldFile) {
  Database().Execute("INSERT INTO logs VALUES(?, ?, ?, ?)", {title, body, file, oldFile});
}
