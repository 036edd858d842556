#include "game/events/AnimalUserStorage.h"

#include "engine/base/Lists.h"
#include "game/events/SecondaryEventStorage.h"
#include "game/events/SecondaryEventWindows.h"

AnimalUserStorage& AnimalUserStorage::Get() { return Run::Get<AnimalUserStorage>(); }

AnimalUserData& AnimalUserStorage::Bind(const SecondaryEventScheduleData& event) {
  auto* record = GetDataOrCreateNew(event.eventItemId, true);
  if (record->lastEventId == event.id) return *record;
  if (record->lastEventId != 0) {
    RemoveItem(event.eventItemId);
    record = GetDataOrCreateNew(event.eventItemId, true);
  }
  record->lastEventId = event.id;
  UpdateItem(*record);
  return *record;
}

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
  if (isFirstTime && event) SecondaryEventWindows::Get().ShowSecondaryEventInfo(*event);
}
