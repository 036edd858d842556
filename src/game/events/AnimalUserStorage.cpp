#include "game/events/AnimalUserStorage.h"

#include "engine/base/Lists.h"
#include "game/events/SecondaryEventStorage.h"
#include "game/events/SecondaryEvents.h"

AnimalUserStorage& AnimalUserStorage::Get() { return Run::Get<AnimalUserStorage>(); }

void AnimalUserData::ClaimProgressReward(int reward) { Claim(claimedFeedRewards, reward); }
void AnimalUserData::ClaimGiftReward(int reward) { Claim(claimedGiftRewards, reward); }
void AnimalUserData::Claim(std::vector<int>& claimed, int reward) {
  if (Contains(claimed, reward)) return;
  claimed.push_back(reward);
  AnimalUserStorage::Get().UpdateItem(*this);
}

bool AnimalUserData::IsProgressRewardClaimed(int reward) const {
  return Contains(claimedFeedRewards, reward);
}
bool AnimalUserData::IsGiftRewardClaimed(int reward) const { return Contains(claimedGiftRewards, reward); }
bool AnimalUserData::CanClaimProgressReward(int reward) const {
  return !IsProgressRewardClaimed(reward) && (reward == 1 || IsProgressRewardClaimed(reward - 1));
}

void AnimalUserData::AddTokens(int count) {
  bool isFirstTime = !std::exchange(shownAnimalInfoWindow, true);
  foodCount += count;
  AnimalUserStorage::Get().UpdateItem(*this);
  auto* event = SecondaryEventsScheduleStorage::Get().GetObjectByID(lastEventId);
  if (isFirstTime && event) SecondaryEvents::Get().ShowSecondaryEventInfo(*event);
}
