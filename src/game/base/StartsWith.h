// A feature says in its source file when it starts, and boot/ needn't know it:
//
//   STARTS_WITH(Records, LevelQuestEvents::Get())
//
// Those of one phase must not rely on one another: they start in the order of their texts. What has to come
// before another feature belongs to an earlier phase, or into Boot::Start, where each phase has its place.
#pragma once
#include <string_view>

enum class StartPhase {
  Game,     // nothing is loaded yet: who answers the lower layers
  Records,  // all tables and records are there
  Level,    // the backend's time is known, too, and the first level comes next
  Play,     // the level is there, and the player has accepted the terms
};

struct StartsWith {
  StartsWith(StartPhase phase, std::string_view text, void (*start)());
  static void Begin(StartPhase phase);
};

#define STARTS_WITH(phase, ...) \
  static const StartsWith kStartsWith##phase(StartPhase::phase, #__VA_ARGS__, [] { __VA_ARGS__; });
