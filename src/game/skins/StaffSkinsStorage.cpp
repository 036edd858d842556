#include "game/skins/StaffSkinsStorage.h"

#include "game/player/FeaturesDisablingStorage.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/skins/LevelStaff.h"
#include "game/skins/StaffSkinsUserStorage.h"

StaffSkinsStorage& StaffSkinsStorage::Get() { return Run::Get<StaffSkinsStorage>(); }

int StaffSkinData::CompareTo(const StaffSkinData* other) const {
  if (!other) return 1;
  auto& records = StaffSkinsUserStorage::Get();
  bool isUnlocked = records.IsUnlocked(id);
  if (isUnlocked != records.IsUnlocked(other->id)) return isUnlocked ? -1 : 1;
  return id - other->id;
}

void StaffSkinsStorage::InitItems() {
  BaseDataStorage::InitItems();
  for (auto& skin : items) {
    if (skin.receivingInfo.type == EReceivingType::Default) DefaultSkins.push_back(skin.id);
  }
}

const StaffSkinData* StaffSkinsStorage::GetDefaultSkinForLevel() {
  auto* level = RunningLevel::Get().Data();
  return Get().GetObjectByID(level && level->workersDefaultSkinId != 0 ? level->workersDefaultSkinId : 1);
}

std::string StaffSkinsStorage::GetWornModel(bool isWaiter) const {
  if (LevelIsInEventState::IsInEvent() || !FeaturesDisablingStorage::Get().SkinsAreEnabled()) return "";
  auto* skin = StaffSkinsUserStorage::Get().GetEquippedSkinData();
  if (!skin || skin->receivingInfo.type == EReceivingType::Default) return "";
  return isWaiter ? skin->waiterSkin : skin->chiefSkin;
}

void StaffSkinsStorage::WindowClosed() {
  auto* skin = StaffSkinsUserStorage::Get().GetEquippedSkinData();
  if (!skin || skin->id == LastEquipId || !FeaturesDisablingStorage::Get().SkinsAreEnabled()) return;
  LastEquipId = skin->id;
  LevelStaff::Get().ApplySkins();
}
