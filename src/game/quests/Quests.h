#pragma once
#include <optional>

#include "engine/base/Upward.h"

enum class QuestType;

struct Quests : Upward<Quests> {
  virtual void RegisterEvent(QuestType, int /*index*/, double /*value*/) {}  // the player did what quests ask
};

struct ActionQuests : Upward<ActionQuests> {
  // None while no event with such quests runs.
  virtual std::optional<bool> IsQuestCompleted(int /*questId*/) { return std::nullopt; }
};

struct QuestWidgets : Upward<QuestWidgets> {
  virtual void InitQuestViewController() {}  // quest rewards were adjusted
};
