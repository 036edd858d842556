#include "equipment/clothes/AutoMergeController.h"

#include "equipment/clothes/ClothesExchange.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "storage/DBHelper.h"

namespace AutoMergeController {

using ClothesExchange::Item;

static Groups GroupItems(const std::vector<int>& grades) {
  Groups groups;
  for (int grade : grades) groups[grade];
  bool isStory = EventScheduleController::Get().IsStoryMod();
  for (auto& record : EquipmentUserStorage::Get().All()) {
    auto* row = EquipmentStorage::Get().GetObjectByID(record.id);
    if (!row || row->temporary != isStory) continue;
    for (auto& item : record.elements) {
      if (groups.contains(item->grade)) groups[item->grade][item->id].push_back(item.get());
    }
  }
  return groups;
}

// The first two go into the third. Those that were made on the way have cost nothing.
static Item* MergeThree(Clothes& alike, Outcome& outcome) {
  Clothes three{alike[2], alike[0], alike[1]};
  alike.erase(alike.begin(), alike.begin() + 3);
  for (auto* item : three) {
    bool isNew = std::erase(outcome.allNewItems, item) > 0;
    bool isKept = item == three.front();
    if (!isNew && (isKept || !ClothesExchange::HasExperience()))
      outcome.totalTokenCount += EquipmentHelper::GetFullLvlUpPrice(*item);
  }
  ClothesExchange::Join(three, false);
  outcome.allNewItems.push_back(three.front());
  return three.front();
}

static void MergeAllItems(Groups& mergeableItems, Outcome& outcome) {
  Clothes next;
  for (auto& [grade, kinds] : mergeableItems) {
    for (auto& [id, alike] : kinds) {
      while (alike.size() >= 3) next.push_back(MergeThree(alike, outcome));
    }
  }
  for (auto* item : next) {
    if (mergeableItems.contains(item->grade)) mergeableItems[item->grade][item->id].push_back(item);
  }
  if (!next.empty()) MergeAllItems(mergeableItems, outcome);
}

Outcome MergeGrades(const std::vector<int>& grades) {
  Outcome outcome;
  auto groups = GroupItems(grades);
  DBHelper::AllOrNothing([&] {
    MergeAllItems(groups, outcome);
    if (outcome.totalTokenCount > 0)
      PlayerHelper::Get().AddMoney(ClothesExchange::LevelCurrency(), outcome.totalTokenCount,
                                   "WearResetLevel");
  });
  std::ranges::sort(outcome.allNewItems, [](auto* one, auto* other) { return one->CompareTo(other) < 0; });
  return outcome;
}

}  // namespace AutoMergeController
