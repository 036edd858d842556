#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "game/base/BaseUserDataStorage.h"
#include "game/base/NotCopied.h"

struct StaffSkinData;

struct SkinWithAd {
  int id = 0;
  int watchedCount = 0;
  int lastWatchTime = 0;
  FIELDS(id, watchedCount, lastWatchTime)
};

// The player's uniforms. The record with id 1 is used.
struct StaffSkinsUserData : BaseUserData {
  static constexpr RecordNames kNames{"StaffSkinsUserData", "staffSkinsUserStorage"};
  int equippedId = 1;
  std::vector<int> unlockedSkins;
  std::vector<int> claimedSkins;
  std::vector<int> viewedSkins;  // those of them that the player has looked at
  std::vector<SkinWithAd> skinsWithAd;
  FIELDS(id, equippedId, unlockedSkins, claimedSkins, viewedSkins, skinsWithAd)

  NotCopied<Event<>> OnSkinUnlock;

  void UnlockSkin(int skinId);
  void ClaimSkin(int skinId, const std::string& placement, const std::string& price);
  void ViewSkin(int skinId);
  bool IsUnlocked(int skinId) const;
  bool IsClaimed(int skinId) const;
  bool IsViewed(int skinId) const;
};

class StaffSkinsUserStorage : public BaseUserDataStorage<StaffSkinsUserData> {
 public:
  static StaffSkinsUserStorage& Get();

  void InitItems() override;
  // With the uniforms that everybody has. A new record is written with its first UpdateItem.
  StaffSkinsUserData* GetDataOrCreateNew(int id, bool needCreateNew) override;
  StaffSkinsUserData& GetData() { return *GetDataOrCreateNew(1, true); }
  const StaffSkinData* GetEquippedSkinData();
  bool IsUnlocked(int skinId) { return GetData().IsUnlocked(skinId); }
  bool NeedPin();  // there is something to buy, to take or to look at
};
