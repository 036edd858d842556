// While the tutorial teaches about clothes, windows list only those that it needs.
#pragma once
#include "equipment/clothes/WearController.h"
#include "game/prizes/Rewards.h"

struct ClothesLesson {
  using Wanted = std::vector<EquipmentReward>;  // the first garment of each kind and grade; none: no lesson
  Wanted toWear;                                // in the wardrobe
  Wanted toMerge;                               // on the merging side
  Wanted toFeed;                                // where another one is improved

  static ClothesLesson& Get() { return Run::Get<ClothesLesson>(); }
  static WearController::Clothes Choose(const Wanted& wanted, const WearController::Clothes& from);
};
