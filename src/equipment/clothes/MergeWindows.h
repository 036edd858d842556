#pragma once
#include "equipment/clothes/ClothesItem.h"
#include "equipment/clothes/WearBonusRow.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "ui/GameWindow.h"

// A garment has come to a better grade. Shows it, and what it took.
class MergeSplashWindow : public GameWindow<MergeSplashWindow> {
 public:
  using Item = EquipmentUserDataElement;
  // All as they were at that moment.
  static Task<> ShowAsync(Item result, std::vector<Item> used, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(result, used, wearName, revenue, gradeName, gradeImage, newBonus, wearBonus)

 private:
  void PreInit() override;

  Ref<ClothesItem> result;
  std::vector<Ref<ClothesItem>> used;
  Ref<Text> wearName, revenue, gradeName;
  Ref<Picture> gradeImage;
  Ref<Element> newBonus;
  Ref<WearBonusRow> wearBonus;

  Item _result;
  std::vector<Item> _used;
};

// How merging works.
class MergeInfoWindow : public GameWindow<MergeInfoWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }
  WindowType windowType() const override { return WindowType::WindowMode; }
};
