#pragma once
#include <optional>

#include "engine/base/Upward.h"

struct ActionQuests : Upward<ActionQuests> {
  // None while no event with such quests runs.
  virtual std::optional<bool> IsQuestCompleted(int /*questId*/) { return std::nullopt; }
};
