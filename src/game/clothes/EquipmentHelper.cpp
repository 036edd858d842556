#include "game/clothes/EquipmentHelper.h"

#include <cmath>

#include <fmt/format.h>

#include "game/base/SettingsStorage.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/texts/ColorStorage.h"

namespace EquipmentHelper {

namespace {

constexpr int kOpeningGrades[] = {3, 4, 7, 11};  // of the bonuses, in their order

const EquipmentData* Row(int id) { return EquipmentStorage::Get().GetObjectByID(id); }
const EquipmentGradeData* Grade(int grade) { return EquipmentGradeStorage::Get().GetObjectByID(grade); }

const std::string& LookOf(int id, int grade, std::vector<std::string> EquipmentData::* looks) {
  auto* row = Row(id);
  auto index = size_t(GetClotheViewIndex(id, grade));
  if (row && index < (row->*looks).size()) return (row->*looks)[index];
  throw std::out_of_range(fmt::format("Not enough icons in equipment with id {}", id));
}

Colour ColourOf(int grade, int EquipmentGradeData::* number) {
  auto* row = Grade(grade);
  return ColorStorage::Get().GetColorById(row ? row->*number : 0);
}

}  // namespace

int GetItemRevenue(const Item* item) {
  if (!item || item->grade == 0) return 0;
  bool isDoubled = std::ranges::any_of(GetEquipmentBonuses(*item), [](auto* bonus) {
    return bonus && bonus->type == EquipmentBonusTypes::RevenueUpgrade;
  });
  return GetRevenue(item->lvl, item->grade) * (isDoubled ? 2 : 1);
}

int GetWornRevenue() {
  int total = 0;
  for (auto* item : EquipmentUserStorage::Get().GetEquippedSlots()) total += GetItemRevenue(item);
  return total;
}

double GetWornBonus(EquipmentBonusTypes type) {
  double percent = 0;
  for (auto* item : EquipmentUserStorage::Get().GetEquippedSlots()) {
    for (auto* bonus : GetEquipmentBonuses(*item))
      if (bonus && bonus->type == type) percent += bonus->value;
  }
  return percent / 100;
}

double GetUpgradeDiscountedPrice(double price) {
  double sale = GetWornBonus(EquipmentBonusTypes::UpgradesSale);
  return sale > 0 && price > 0 ? std::floor(std::max(price * (1 - sale), 1.)) : price;
}

int GetRevenue(int lvl, int grade) {
  auto* row = Grade(grade);
  return row ? row->GetRevenue(lvl) : 0;
}
int GetMinBonusNextGrade(const Item& item) { return GetRevenue(1, item.grade + 1); }

double GetLvlUpCost(const Item& item) {
  auto* row = Grade(item.grade);
  if (!row || item.lvl == row->maxLvl) return -1;
  return row->baseUpgradePrice + row->additionalUpgradePrice * (item.lvl - 1);
}
double GetFastUpgradePrice(const Item& item) {
  auto* row = Grade(item.grade);
  return row ? row->fastUpgradeToNextGradePrice : -1;
}
double GetFullLvlUpPrice(const Item& item) {
  auto* row = Grade(item.grade);
  double total = 0;
  for (int level = 0; row && level < item.lvl - 1; ++level)
    total += row->baseUpgradePrice + row->additionalUpgradePrice * level;
  return total;
}
int GetXpFromEquipment(const Item* item) {
  auto* row = item ? Grade(item->grade) : nullptr;
  return row ? item->xp + row->GetItemLevelsXp(item->lvl) : 0;
}

Bonuses GetEquipmentBonuses(const Item& item) {
  auto bonuses = GetEquipmentBonuses(item.id);
  auto open = size_t(std::ranges::count_if(kOpeningGrades, [&](int grade) { return item.grade >= grade; }));
  bonuses.resize(std::min(bonuses.size(), open));
  return bonuses;
}
Bonuses GetEquipmentBonuses(int equipId) {
  Bonuses bonuses;
  auto* row = Row(equipId);
  if (!row) return bonuses;
  for (int id : row->equipmentBonuses) bonuses.push_back(EquipmentBonusStorage::Get().GetObjectByID(id));
  return bonuses;
}
const EquipmentBonusData* GetNextGradeBonus(int equipId, int grade) {
  auto bonuses = GetEquipmentBonuses(equipId);
  if (bonuses.size() != std::size(kOpeningGrades))
    throw std::out_of_range(fmt::format("Wrong number of bonuses in equip with id {}", equipId));
  auto* opening = std::ranges::find(kOpeningGrades, grade + 1);
  return opening == std::end(kOpeningGrades) ? nullptr : bonuses[size_t(opening - kOpeningGrades)];
}

int GetEquipCount() {
  int count = 0;
  for (auto& owned : EquipmentUserStorage::Get().All()) {
    auto* row = Row(owned.id);
    if (row && !row->temporary) count += int(owned.elements.size());
  }
  return count;
}

bool NeedPin() {
  auto& wardrobe = EquipmentUserStorage::Get();
  return std::ranges::any_of(wardrobe.ClothIndexUserMap(), [&](auto& slot) {
    return std::ranges::any_of(wardrobe.GetSlotsByIndex(slot.first),
                               [](auto* item) { return item->CanUpgrade() || item->IsTheBest(); });
  });
}

int GetClotheViewIndex(int id, int grade) {
  auto* row = Row(id);
  if (!row) return 0;
  return int(std::ranges::count_if(row->visualUpgradeGrades, [&](int from) { return grade >= from; }));
}
const std::string& GetEquipmentIcon(int id, int grade) { return LookOf(id, grade, &EquipmentData::icons); }
const std::string& GetEquipmentPrefab(const Item& item) {
  return LookOf(item.id, item.grade, &EquipmentData::prefabs);
}
SpriteRef GetEquipmentSlotSprite(int id) {
  return SettingsStorage::Get().GetBacgroundBySlot(GetClotheIndex(id));
}
int GetClotheIndex(int id) {
  auto* row = Row(id);
  return row ? row->slotIndex : 0;
}
int GetClotheName(int id) {
  auto* row = Row(id);
  return row ? row->name : 0;
}
Colour GetEquipmentOutlineColor(int grade) { return ColourOf(grade, &EquipmentGradeData::colorNumber); }
Colour GetEquipmentBackgroundColor(int grade) { return ColourOf(grade, &EquipmentGradeData::colorNumber2); }

int GetPlusLvlByGrade(int grade) {
  switch (grade) {
    case 5:
    case 8:
      return 1;
    case 6:
    case 9:
      return 2;
    case 10:
      return 3;
    default:
      return -1;
  }
}

}  // namespace EquipmentHelper
