// What can be set from outside: each value is taken from its environment variable, else it has its default.
// Reached through Settings::Get(), so a test may change the values of its own run.
#pragma once
#include <string>

#include "engine/base/Run.h"

struct Settings {
  static Settings& Get() { return Run::Get<Settings>(); }

  Settings();
  static std::string Read(const char* variable, const std::string& fallback);

  std::string home;         // RESTAURANT_HOME: the folder of the databases, preferences and logs
  std::string content;      // RESTAURANT_CONTENT: the folder of what came with the game; empty: the usual one
  std::string backend;      // RESTAURANT_BACKEND: host of the game's commands
  std::string contentMain;  // RESTAURANT_CONTENT_MAIN: host of the downloaded content
  std::string contentAdditional;  // RESTAURANT_CONTENT_ADDITIONAL: takes over when the main one fails
  std::string rowKey;             // RESTAURANT_ROW_KEY: 32 characters that encipher the player's records
  // RESTAURANT_STORE_KEY: the public key of the store's receipts; empty: of the store on this machine
  std::string storeKey;
  std::string signSalt;  // RESTAURANT_SIGN_SALT: 10 characters that the backend knows too
};
