#pragma once
#include <map>
#include <memory>

#include "game/base/BaseUserDataStorage.h"

// One garment of the player. The operations write the record that it belongs to.
struct EquipmentUserDataElement {
  int id = 0;  // which garment it is
  int lvl = 0;
  int grade = 0;
  bool equiped = false;  // worn
  bool clicked = false;  // chosen in the grid of clothes
  int xp = 0;            // towards the next level
  double sum = 0;        // for whoever counts something; not saved
  FIELDS(id, lvl, grade, equiped, clicked, xp)

  void SetLevel(int newLevel, bool sendStat);
  void UpgradeLvl(int addedLevels, bool sendStat);
  void SetXp(int newXp);
  void AddXp(int total);  // spread over the levels from the current one on
  void UpgradeGrade();
  void UpgradeToGrade(int newGrade);
  void ResetLvl();

  int MergeCount() const;   // so many make one of the next grade, with itself
  bool CanUpgrade() const;  // there are enough of its like for that
  bool IsMaxLevel() const;
  bool CanMergeWithOther(const EquipmentUserDataElement& other) const;
  bool IsTheBest() const;  // better than what is worn in its slot
  EquipmentUserDataElement Clone() const { return *this; }
  // Below 0: this one stands before the other. Only the same object, or none, is equal.
  int CompareTo(const EquipmentUserDataElement* other) const;

 private:
  void Save() const;
  void SendLevelStat(int previousLevel) const;
};

// All the player's garments of one kind; its id is the kind's.
struct EquipmentUserData : BaseUserData {
  static constexpr RecordNames kNames{"EquipmentUserData", "equipmentUserStorage"};
  std::vector<std::shared_ptr<EquipmentUserDataElement>> elements;
  FIELDS(id, elements)
};

// Garments stay where they are in memory; a removed one stays readable until the run ends.
class EquipmentUserStorage : public BaseUserDataStorage<EquipmentUserData> {
 public:
  using Elements = std::vector<EquipmentUserDataElement*>;

  static EquipmentUserStorage& Get();

  void InitItems() override;
  EquipmentUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddAndSave(id, needCreateNew);
  }
  using BaseUserDataStorage::UpdateItem;
  void UpdateItem(int id);
  using BaseUserDataStorage::RemoveItem;
  void RemoveItem(EquipmentUserDataElement* element);
  EquipmentUserDataElement& AddEquipment(int id, int grade = 1, int lvl = 1);

  EquipmentUserDataElement* GetData(int id, int grade, int lvl) const;
  bool HaveItem(int id, int grade) const;
  const std::map<int, Elements>& ClothIndexUserMap() const { return _clothIndexUserMap; }
  // In story events only the event's own clothes count, otherwise only the others.
  Elements GetSlotsByIndex(int slotIndex) const;
  Elements GetEquippedSlots() const;  // one for each place
  Elements GetNotTemporaryClothes() const;

  void UnclickAllData();
  void WipeTemporaryClothes();

 private:
  std::map<int, Elements> _clothIndexUserMap;  // by slot
  std::vector<std::shared_ptr<EquipmentUserDataElement>> removed;
};
