// The players that the backend knows, in a database of its own. What can't be stored is thrown as a
// SqliteError, and the command fails.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "storage/sqlite/Sqlite.h"

struct PlayerRow {
  std::string id;
  std::string device;
  std::string save;
  int32_t saveTime = 0;
};

class Players {
 public:
  explicit Players(std::string databaseFile) : databaseFile(std::move(databaseFile)) {}

  std::optional<PlayerRow> WithId(const std::string& id) { return Find("id = ?", id); }
  std::optional<PlayerRow> WithAccount(const std::string& account) {
    return Find("id = (SELECT player FROM accounts WHERE account = ?)", account);
  }
  std::optional<PlayerRow> OnDevice(const std::string& device) { return Find("device = ?", device); }

  void Store(const PlayerRow& player);
  // With an account of the platform's game service. Several people can sign in to one game, and none loses it
  // by that.
  void Link(const std::string& account, const std::string& id);
  void Remove(const std::string& id);
  void StoreLog(const std::string& title, const std::string& body, const std::string& file,
                const std::string& oldFile);

 private:
  SqliteConnection& Database();
  std::optional<PlayerRow> Find(const char* condition, const std::string& value);

  std::string databaseFile;
  std::unique_ptr<SqliteConnection> database;
};
