#include "game/clothes/EquipmentUserStorage.h"

#include "engine/base/Lists.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/EventScheduleController.h"

namespace {

int SlotOf(int equipmentId) {
  auto* row = EquipmentStorage::Get().GetObjectByID(equipmentId);
  return row ? row->slotIndex : 0;
}

bool IsTemporary(int equipmentId) {
  auto* row = EquipmentStorage::Get().GetObjectByID(equipmentId);
  return row && row->temporary;
}

bool CountsNow(int equipmentId) {
  return IsTemporary(equipmentId) == EventScheduleController::Get().IsStoryMod();
}

int Revenue(const EquipmentUserDataElement& element) {
  auto* row = EquipmentGradeStorage::Get().GetObjectByID(element.grade);
  return row ? row->GetRevenue(element.lvl) : 0;
}

bool NeedsSameKind(int grade) { return grade <= 3 || grade == 10; }

}  // namespace

EquipmentUserStorage& EquipmentUserStorage::Get() { return Run::Get<EquipmentUserStorage>(); }

void EquipmentUserDataElement::Save() const { EquipmentUserStorage::Get().UpdateItem(id); }

void EquipmentUserDataElement::SendLevelStat(int previousLevel) const {
  StatHelper::SendStatLevelChanged(lvl, previousLevel, id, grade, equiped);
}

void EquipmentUserDataElement::SetLevel(int newLevel, bool sendStat) {
  int previousLevel = std::exchange(lvl, newLevel);
  Save();
  if (sendStat) SendLevelStat(previousLevel);
}
void EquipmentUserDataElement::UpgradeLvl(int addedLevels, bool sendStat) {
  if (addedLevels != 0) SetLevel(lvl + addedLevels, sendStat);
}
void EquipmentUserDataElement::ResetLvl() { SetLevel(1, true); }

void EquipmentUserDataElement::SetXp(int newXp) {
  xp = newXp;
  Save();
}
void EquipmentUserDataElement::AddXp(int total) {
  auto* row = EquipmentGradeStorage::Get().GetObjectByID(grade);
  if (!row) return;
  auto gained = row->GainLevels({lvl, total}, 1);
  SetXp(gained.xp);
  SetLevel(gained.level, false);
}

void EquipmentUserDataElement::UpgradeGrade() {
  UpgradeToGrade(grade + 1);
  StatHelper::SendStatGradeChanged(id, lvl, equiped, grade - 1, grade);
}
void EquipmentUserDataElement::UpgradeToGrade(int newGrade) {
  grade = newGrade;
  Save();
}

int EquipmentUserDataElement::MergeCount() const { return NeedsSameKind(grade) ? 3 : 2; }
bool EquipmentUserDataElement::CanUpgrade() const {
  constexpr int kLastGrade = 10;  // that can be merged
  if (grade < 1 || grade > kLastGrade || grade == EquipmentGradeStorage::Get().GetMaxGrade()) return false;
  auto alike = std::ranges::count_if(EquipmentUserStorage::Get().GetSlotsByIndex(SlotOf(id)),
                                     [&](auto* owned) { return CanMergeWithOther(*owned); });
  return alike >= MergeCount();
}
bool EquipmentUserDataElement::IsMaxLevel() const {
  auto* row = EquipmentGradeStorage::Get().GetObjectByID(grade);
  return row && lvl == row->maxLvl;
}
bool EquipmentUserDataElement::CanMergeWithOther(const EquipmentUserDataElement& other) const {
  return grade == other.grade && SlotOf(id) == SlotOf(other.id) && (!NeedsSameKind(grade) || id == other.id);
}
bool EquipmentUserDataElement::IsTheBest() const {
  return std::ranges::none_of(EquipmentUserStorage::Get().GetSlotsByIndex(SlotOf(id)), [&](auto* other) {
    return other->equiped && Revenue(*other) >= Revenue(*this);
  });
}

int EquipmentUserDataElement::CompareTo(const EquipmentUserDataElement* other) const {
  if (!other) return 0;
  auto order = [](auto& element) {
    return std::tuple(-element.grade, -element.lvl, SlotOf(element.id), element.id, &element);
  };
  auto mine = order(*this), others = order(*other);
  return mine < others ? -1 : mine > others;
}

void EquipmentUserStorage::InitItems() {
  BaseUserDataStorage::InitItems();
  _clothIndexUserMap.clear();
  for (auto& record : items) {
    for (auto& element : record.elements) _clothIndexUserMap[SlotOf(record.id)].push_back(element.get());
  }
}

void EquipmentUserStorage::UpdateItem(int id) {
  if (auto* record = items.Find(id)) UpdateItem(*record);
}

EquipmentUserDataElement& EquipmentUserStorage::AddEquipment(int id, int grade, int lvl) {
  auto& record = *GetDataOrCreateNew(id, true);
  auto& element = *record.elements.emplace_back(std::make_shared<EquipmentUserDataElement>());
  element.id = id;
  element.grade = grade;
  element.lvl = lvl;
  UpdateItem(record);
  _clothIndexUserMap[SlotOf(id)].push_back(&element);
  return element;
}

void EquipmentUserStorage::RemoveItem(EquipmentUserDataElement* element) {
  auto* record = element ? items.Find(element->id) : nullptr;
  if (!record) return;
  auto& elements = record->elements;
  auto found = std::ranges::find(elements, element, [](auto& owned) { return owned.get(); });
  if (found != elements.end()) {
    removed.push_back(std::move(*found));
    elements.erase(found);
  }
  UpdateItem(*record);
  std::erase(_clothIndexUserMap[SlotOf(element->id)], element);
}

EquipmentUserDataElement* EquipmentUserStorage::GetData(int id, int grade, int lvl) const {
  if (auto* record = items.Find(id)) {
    for (auto& element : record->elements) {
      if (element->grade == grade && element->lvl == lvl) return element.get();
    }
  }
  return nullptr;
}

bool EquipmentUserStorage::HaveItem(int id, int grade) const {
  auto* record = items.Find(id);
  return record && std::ranges::any_of(record->elements, [&](auto& owned) { return owned->grade == grade; });
}

EquipmentUserStorage::Elements EquipmentUserStorage::GetSlotsByIndex(int slotIndex) const {
  Elements found;
  if (auto slot = _clothIndexUserMap.find(slotIndex); slot != _clothIndexUserMap.end()) {
    std::ranges::copy_if(slot->second, std::back_inserter(found),
                         [](auto* owned) { return CountsNow(owned->id); });
  }
  return found;
}

EquipmentUserStorage::Elements EquipmentUserStorage::GetEquippedSlots() const {
  Elements found;
  if (EventScheduleController::Get().IsProgressEvent()) return found;
  for (auto& record : items) {
    if (!CountsNow(record.id)) continue;
    for (auto& element : record.elements) {
      if (!element->equiped) continue;
      std::erase_if(found, [&](auto* worn) { return SlotOf(worn->id) == SlotOf(record.id); });
      found.push_back(element.get());
    }
  }
  return found;
}

EquipmentUserStorage::Elements EquipmentUserStorage::GetNotTemporaryClothes() const {
  Elements found;
  for (auto& [slotIndex, elements] : _clothIndexUserMap) {
    std::ranges::copy_if(elements, std::back_inserter(found),
                         [](auto* owned) { return !IsTemporary(owned->id); });
  }
  return found;
}

void EquipmentUserStorage::UnclickAllData() {
  for (auto& record : items) {
    for (auto& element : record.elements) element->clicked = false;
  }
}

void EquipmentUserStorage::WipeTemporaryClothes() {
  std::vector<int> temporaryIds;
  for (auto& record : items) {
    if (IsTemporary(record.id)) temporaryIds.push_back(record.id);
  }
  for (int id : temporaryIds) RemoveItem(id);
  for (auto& [slotIndex, elements] : _clothIndexUserMap) {
    std::erase_if(elements, [](auto* element) { return IsTemporary(element->id); });
  }
}
