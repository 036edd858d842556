#include "game/ValidatorUserStorage.h"

#include "engine/base/Lists.h"

ValidatorUserStorage& ValidatorUserStorage::Get() { return Run::Get<ValidatorUserStorage>(); }

void ValidatorUserStorage::InitItems() {
  BaseUserDataStorage::InitItems();
  // Older versions left rows behind when they numbered the others anew: the first of a name counts.
  std::vector<std::string> names;
  std::vector<int> leftBehind;
  for (auto& record : items) {
    if (Contains(names, record.name)) leftBehind.push_back(record.id);
    names.push_back(record.name);
  }
  for (int id : leftBehind) RemoveItem(id);
}

ValidatorUserData& ValidatorUserStorage::GetDataOrCreateNew(const std::string& name) {
  for (auto& record : items) {
    if (record.name == name) return record;
  }
  ValidatorUserData record;
  record.id = GetIndex();
  record.name = name;
  auto& added = AddNew(std::move(record));
  UpdateItem(added);
  return added;
}

int ValidatorUserStorage::GetIndex() const {
  int highest = 0;
  for (auto& record : items) highest = std::max(highest, record.id);
  return highest + 1;
}

void ValidatorUserStorage::RemoveExtraItems(const std::vector<std::string>& activeNames) {
  std::vector<ValidatorUserData> active;
  for (auto& record : items) {
    if (!Contains(activeNames, record.name)) continue;
    active.push_back(record);
    active.back().id = int(active.size());
  }
  DBHelper::AllOrNothing([&] {
    ClearTable();
    for (auto& record : active) UpdateItem(record);
  });
}

std::vector<ValidatorUserData*> ValidatorUserStorage::GetActiveDatas() {
  std::vector<ValidatorUserData*> all;
  for (auto& record : items) all.push_back(&record);
  return all;
}
