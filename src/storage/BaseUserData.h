// A player's record and the form in which it is stored: its JSON between random padding, enciphered.
#pragma once
#include <string>
#include <string_view>
#include <utility>

#include "storage/JsonHelper.h"

// They stand in the players' databases and saves, so they never change.
struct RecordNames {
  const char* table;   // in the database
  const char* inSave;  // in the document that the backend keeps
};

// Each type of record names where it is kept:
//
//   static constexpr RecordNames kNames{"BenchData", "benchUserStorage"};
struct BaseUserData {
  static constexpr std::string_view saltIndiatior = "```";  // marks the header that tells the tail's length
  static constexpr int startSaltLength = 32;
  static constexpr int endSaltLength = 32;

  int id = 0;

  virtual ~BaseUserData() = default;
  virtual void OnDeserealized() {}  // when a loaded record enters its storage

  // The record's row: its id and enciphered text.
  template <class Self>
  std::pair<int, std::string> PrepareToSave(this const Self& self) {
    return {self.id, Encrypt(JsonHelper::ToJson(self))};
  }
  static std::string Encrypt(std::string_view json);
  static std::string Decrypt(std::string_view row);  // throws where the text is no row of this form and key

  static std::string RandomString(int length);
  static std::string GetSalt(int max);
};
