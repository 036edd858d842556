#pragma once
#include "game/base/BaseUserDataStorage.h"

// An animal of a secondary event that the player feeds; its id is the event's item.
struct AnimalUserData : BaseUserData {
  static constexpr RecordNames kNames{"PetUserData", "animalUserStorage"};
  int lastEventId = 0;  // the calendar row for which it was last visited
  int foodCount = 0;
  int feedCount = 0;  // towards the next level
  int level = 0;
  std::vector<int> claimedFeedRewards;  // numbered from 1
  std::vector<int> claimedGiftRewards;
  bool shownAnimalInfoWindow = false;
  FIELDS(id, lastEventId, foodCount, feedCount, level, claimedFeedRewards, claimedGiftRewards,
         shownAnimalInfoWindow)

  void ClaimProgressReward(int reward);
  void ClaimGiftReward(int reward);
  bool IsProgressRewardClaimed(int reward) const;
  bool IsGiftRewardClaimed(int reward) const;
  bool CanClaimProgressReward(int reward) const;  // one after the other
  void AddTokens(int count);                      // the first ones open the event's introduction

 private:
  void Claim(std::vector<int>& claimed, int reward);
};

struct SecondaryEventScheduleData;

class AnimalUserStorage : public BaseUserDataStorage<AnimalUserData> {
 public:
  static AnimalUserStorage& Get();

  AnimalUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddAndSave(id, needCreateNew);
  }
  // When it comes again, all begins from nothing.
  AnimalUserData& Bind(const SecondaryEventScheduleData& event);
};
