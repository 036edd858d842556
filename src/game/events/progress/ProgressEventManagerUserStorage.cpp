#include "game/events/progress/ProgressEventManagerUserStorage.h"

#include "game/base/ServerTime.h"

ProgressEventManagerUserStorage& ProgressEventManagerUserStorage::Get() {
  return Run::Get<ProgressEventManagerUserStorage>();
}

void ProgressEventManagerUserData::SetLevel(int value) {
  level = value;
  OnLevelChanged.Raise(value);
  OnSomethingChanged.Raise();
}
void ProgressEventManagerUserData::SetCardCount(int value) {
  cardCount = value;
  OnCardsChanged.Raise(value);
  OnSomethingChanged.Raise();
}
void ProgressEventManagerUserData::SetGoodCount(int value) {
  goodCount = value;
  OnGoodCountChanged.Raise(value);
}
void ProgressEventManagerUserData::SetIsAutomated(bool value) {
  isAutomated = value;
  OnIsAutomatedChanged.Raise(value);
  OnSomethingChanged.Raise();
}

ProgressEventManagerUserData* ProgressEventManagerUserStorage::GetDataOrCreateNew(int id,
                                                                                  bool needCreateNew) {
  auto* record = items.Find(id);
  if (record || !needCreateNew || id < 0) return record;
  return &AddNew(ProgressEventManagerUserData(id, Utility::GetUnixTime()));
}

void ProgressEventManagerUserStorage::OnCreatedNewData(ProgressEventManagerUserData& data) {
  data.OnSomethingChanged.Subscribe(this, [this, &data] { UpdateItem(data); });
}
