#include "equipment/clothes/ClothesLesson.h"

#include "engine/base/Lists.h"

WearController::Clothes ClothesLesson::Choose(const Wanted& wanted, const WearController::Clothes& from) {
  WearController::Clothes chosen;
  for (auto& reward : wanted) {
    auto found = std::ranges::find_if(from, [&](auto* item) {
      return item->id == reward.equipmentId && item->grade == reward.grade && !Contains(chosen, item);
    });
    if (found != from.end()) chosen.push_back(*found);
  }
  return chosen;
}
