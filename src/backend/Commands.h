// What the backend does with each command of the game.
#pragma once
#include <atomic>
#include <string>

#include "backend/Players.h"
#include "engine/base/Json.h"

class Commands {
 public:
  explicit Commands(const std::string& databaseFile) : players(databaseFile) {}

  static bool Knows(const std::string& command);
  // The answer to the command's payload. Throws if the payload lacks what it must have.
  Json Answer(const std::string& command, const Json& payload);
  void SetTime(int32_t unixTime) { time = unixTime; }  // from any thread; else it is the machine's

 private:
  using Handler = Json (Commands::*)(const Json& payload);
  static const std::map<std::string, Handler>& Handlers();

  int32_t Now() const;
  int32_t Possible(int32_t saveTime, int32_t otherwise) const;

  Json Authenticate(const Json& payload);
  Json GetSave(const Json& payload);
  Json GetSaveTime(const Json& payload);
  Json Save(const Json& payload);
  Json Ping(const Json& payload);
  Json GetPaymentToken(const Json& payload);
  Json SendLogs(const Json& payload);
  Json WipeAccount(const Json& payload);

  Players players;
  std::atomic<int32_t> time = 0;
};
