#include "game/base/StartsWith.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/base/Mistakes.h"

using Starts = std::multimap<std::pair<StartPhase, std::string_view>, void (*)()>;

static Starts& All() {
  static Starts starts;
  return starts;
}

StartsWith::StartsWith(StartPhase phase, std::string_view text, void (*start)()) {
  All().emplace(std::pair(phase, text), start);
}

void StartsWith::Begin(StartPhase phase) {
  for (auto& [key, start] : All()) {
    if (key.first != phase) continue;
    Log::Info("Starting {}", key.second);
    Mistakes::Contain(key.second, start);
  }
}
