#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"

enum class EReceivingType { Default, BySkinTokens, ByBattlePass, ByMoneyBox };

struct ReceivingInfo {
  EReceivingType type = EReceivingType::Default;
  int receivingValue = 0;  // the price in skin tokens
  FIELDS(type, receivingValue)
};

// A uniform for all cooks and waiters.
struct StaffSkinData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/StaffSkinsData", "staffSkinStorage"};
  std::string icon;
  int nameId = 0;
  int descriptionId = 0;
  int bonus = 0;  // percent of revenue, whether it is worn or not
  int cageColor = 0;
  int backgroundColor = 0;
  int topPanelColor = 0;
  std::string chiefSkin;  // the cook's model
  std::string waiterSkin;
  ReceivingInfo receivingInfo;
  FIELDS(id, icon, nameId, descriptionId, bonus, cageColor, backgroundColor, topPanelColor, chiefSkin,
         waiterSkin, receivingInfo)

  // Below 0: this one stands before the other. Unlocked ones come first.
  int CompareTo(const StaffSkinData* other) const;
};

class StaffSkinsStorage : public BaseDataStorage<StaffSkinData> {
 public:
  static StaffSkinsStorage& Get();

  int SelectedId = 0;             // in the window of uniforms
  int LastEquipId = 0;            // what the level's workers wear
  std::vector<int> DefaultSkins;  // everybody has them

  void InitItems() override;
  static const StaffSkinData* GetDefaultSkinForLevel();

  // The model for a worker of the level; empty: he wears the colours of the place, as with usual uniforms.
  std::string GetWornModel(bool isWaiter) const;
  // The window in which uniforms are chosen was hidden: dresses the workers if they wear another one.
  void WindowClosed();
};
