#include "game/events/progress/ProgressEventInvestorUserStorage.h"

#include "game/base/ServerTime.h"

ProgressEventInvestorUserStorage& ProgressEventInvestorUserStorage::Get() {
  return Run::Get<ProgressEventInvestorUserStorage>();
}

void ProgressEventInvestorUserData::SetLevel(int value) {
  level = value;
  OnLevelChanged.Raise(value);
  OnSomethingChanged.Raise();
}
void ProgressEventInvestorUserData::SetCurrentProgress(int value) {
  currentProgress = value;
  OnCurrentProgressChanged.Raise(value);
  OnSomethingChanged.Raise();
}
void ProgressEventInvestorUserData::SetRewardAvailableTime(int value) {
  rewardAvailableTime = value;
  OnSomethingChanged.Raise();
}

ProgressEventInvestorUserData* ProgressEventInvestorUserStorage::GetDataOrCreateNew(int id,
                                                                                    bool needCreateNew) {
  auto* record = items.Find(id);
  if (record || !needCreateNew) return record;
  ProgressEventInvestorUserData created;
  created.id = id;
  created.SetRewardAvailableTime(Utility::GetUnixTime());
  return &AddNew(std::move(created));
}

void ProgressEventInvestorUserStorage::OnCreatedNewData(ProgressEventInvestorUserData& data) {
  data.OnSomethingChanged.Subscribe(this, [this, &data] { UpdateItem(data); });
}
