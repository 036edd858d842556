// A seasonal event in which the player feeds somebody with its tokens: what it asks, and how far he has come.
// What a prize costs, the prize and the mark that it was taken are one: all of it is written, or nothing.
#pragma once
#include "game/events/AnimalUserStorage.h"
#include "game/events/SecondaryEventStorage.h"

class FillingEvent {
 public:
  // None without a row in the table.
  static std::optional<FillingEvent> Of(const SecondaryEventScheduleData& schedule);

  const SecondaryEventScheduleData& Schedule() const { return *schedule; }
  const SecondaryEventData& Data() const { return *data; }
  AnimalUserData& Record() const { return *AnimalUserStorage::Get().GetDataOrCreateNew(data->id, true); }
  bool IsRunning() const;         // else prizes are all that is left to take
  int SecondsToEnd() const;       // of the feeding
  int SecondsToClaimEnd() const;  // of everything

  int MaxLevel() const { return int(data->progressData.size()); }
  bool IsAtTop() const { return Record().level >= MaxLevel(); }
  int TokensToNextLevel() const;  // 1 at the top
  void RepairLevel() const;       // after the table has changed
  void Feed() const;              // a token, if there is one
  bool CanLevelUp() const;

  enum class Obstacle { None, Level, PreviousReward, Tokens };
  Obstacle ObstacleTo(const SecondaryEventRewardData& reward) const;
  bool IsClaimed(const SecondaryEventRewardData& reward) const;
  bool HasFreeReward() const;  // that can be taken now
  bool HasOpenGift() const;    // whatever it costs
  bool HasAllPrizes() const;   // else the tables lack one

  std::vector<RewardRef> Contents(const SecondaryEventRewardData& reward) const;
  // Pays what it costs in tokens or gems; an advertisement was watched. False: it stays where it is.
  bool Claim(const SecondaryEventRewardData& reward) const;
  std::string Placement(const SecondaryEventRewardData& reward) const;
  // What was bought with real money came with the purchase, perhaps in another run of the game: it is marked.
  void MarkBought() const;

 private:
  FillingEvent(const SecondaryEventScheduleData& schedule, const SecondaryEventData& data)
      : schedule(&schedule), data(&data) {}
  bool Pay(const SecondaryEventRewardData& reward) const;
  void Grant(const SecondaryEventRewardData& reward) const;
  void MarkClaimed(const SecondaryEventRewardData& reward) const;
  const char* TypeName() const;

  const SecondaryEventScheduleData* schedule;
  const SecondaryEventData* data;
};
