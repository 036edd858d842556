// What the game reports about itself, one line of JSON for each event in services/events.jsonl of the home
// folder:
//
//   {"time":"2026-05-01T09:30:00Z","to":"analytics","user":"17","event":"upgrade","values":{"ID":3}}
//
// A start that finds it long sets it aside as events-before.jsonl, in place of the one before.
#pragma once
#include <fstream>

#include "services/NamedValue.h"

class EventFile {
 public:
  EventFile();
  void Write(const char* service, const std::string& user, const std::string& event,
             const NamedValues& values);

 private:
  std::ofstream file;
};
