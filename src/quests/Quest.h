// One of the player's quests: what it asks for, how far he is, and what it brings him.
//
//   Quest quest(data);
//   if (quest.IsCompleted()) quest.Claim("quest");
#pragma once
#include <optional>

#include "game/quests/QuestStorage.h"
#include "game/quests/QuestUserStorage.h"

class Bench;

class Quest {
 public:
  explicit Quest(const QuestData& data);  // begins its record if there is none

  const QuestData& Data() const { return *data; }
  const ShopKitElement& Reward() const { return data->reward; }
  bool IsReceived() const { return record->rewardReceived; }
  Bench* GetBench() const;  // that it is about; null: another thing, any bench, or none that is here

  double Progress() const { return record->value; }
  double Goal() const;
  float Share() const;
  bool IsForWholeLevel() const;  // all benches shall come to the top
  bool IsCompleted() const;
  void CountWhatStands();  // what was reached before the quest came up

  // That skipped time brings: what it is worth when the quest is done, however the income changes until the
  // player collects it.
  double SoftReward() const;
  void FixReward();

  void Claim(const std::string& placement);  // the reward is his, once
  void Skip();                               // he gets none

 private:
  std::optional<double> Standing() const;
  void Save() { QuestUserStorage::Get().UpdateItem(*record); }

  const QuestData* data;
  QuestUserData* record;
};
