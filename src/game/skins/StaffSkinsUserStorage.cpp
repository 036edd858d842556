#include "game/skins/StaffSkinsUserStorage.h"

#include "engine/base/Lists.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/relics/RelicWindows.h"
#include "game/skins/StaffSkinsStorage.h"

StaffSkinsUserStorage& StaffSkinsUserStorage::Get() { return Run::Get<StaffSkinsUserStorage>(); }

static bool AddIfAbsent(std::vector<int>& skins, int skinId) {
  if (Contains(skins, skinId)) return false;
  skins.push_back(skinId);
  return true;
}

void StaffSkinsUserData::UnlockSkin(int skinId) {
  if (AddIfAbsent(unlockedSkins, skinId)) StaffSkinsUserStorage::Get().UpdateItem(*this);
}
void StaffSkinsUserData::ClaimSkin(int skinId, const std::string& placement, const std::string& price) {
  UnlockSkin(skinId);
  if (!AddIfAbsent(claimedSkins, skinId)) return;
  OnSkinUnlock.Raise();
  StatHelper::SendGetStaffSkin(std::to_string(skinId), placement, price);
  StaffSkinsUserStorage::Get().UpdateItem(*this);
  auto& windows = RelicWindows::Get();
  if (!windows.IsRelicWindowOpen()) windows.ResetRelicWindowOpenedTime();
}
void StaffSkinsUserData::ViewSkin(int skinId) {
  if (IsClaimed(skinId)) AddIfAbsent(viewedSkins, skinId);
}
bool StaffSkinsUserData::IsUnlocked(int skinId) const { return Contains(unlockedSkins, skinId); }
bool StaffSkinsUserData::IsClaimed(int skinId) const { return Contains(claimedSkins, skinId); }
bool StaffSkinsUserData::IsViewed(int skinId) const { return Contains(viewedSkins, skinId); }

void StaffSkinsUserStorage::InitItems() {
  BaseUserDataStorage::InitItems();
  auto& record = GetData();
  // Very old records told only which skins are unlocked.
  for (int skinId : record.unlockedSkins) {
    AddIfAbsent(record.claimedSkins, skinId);
    AddIfAbsent(record.viewedSkins, skinId);
  }
  if (auto* skin = GetEquippedSkinData()) StaffSkinsStorage::Get().LastEquipId = skin->id;
}

StaffSkinsUserData* StaffSkinsUserStorage::GetDataOrCreateNew(int id, bool needCreateNew) {
  auto* record = FindOrAdd(id, needCreateNew);
  if (!record) return nullptr;
  for (int skinId : StaffSkinsStorage::Get().DefaultSkins) {
    AddIfAbsent(record->unlockedSkins, skinId);
    AddIfAbsent(record->claimedSkins, skinId);
    AddIfAbsent(record->viewedSkins, skinId);
  }
  return record;
}

const StaffSkinData* StaffSkinsUserStorage::GetEquippedSkinData() {
  return StaffSkinsStorage::Get().GetObjectByID(GetData().equippedId);
}

bool StaffSkinsUserStorage::NeedPin() {
  auto& balances = PlayerHelper::Get();
  if (!_inited || !balances.IsInited() || !PlayerUserStorage::Get().IsInited()) return false;
  auto& record = GetData();
  for (auto& skin : StaffSkinsStorage::Get().All()) {
    auto& receiving = skin.receivingInfo;
    if (!record.IsUnlocked(skin.id) && receiving.type == EReceivingType::BySkinTokens &&
        balances.CanBuy(CurrencyType::SkinToken, receiving.receivingValue)) {
      return true;
    }
  }
  return record.claimedSkins.size() < record.unlockedSkins.size() ||
         record.viewedSkins.size() < record.claimedSkins.size();
}
