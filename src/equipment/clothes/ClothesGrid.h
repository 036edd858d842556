// A grid of garments, as long as the player likes.
#pragma once
#include "engine/ui/ListAdapter.h"
#include "equipment/clothes/ClothesItem.h"

struct ClothesGridItemViewsHolder : ViewsHolder {
  ClothesItem* item = nullptr;
  void CollectViews() override { item = Root().FindBelow<ClothesItem>(); }
};

class ClothesGridAdapter : public GridAdapter<ClothesGridItemViewsHolder> {
 public:
  using Items = std::vector<EquipmentUserDataElement*>;

  // With an item to merge, those that don't go with it are faded.
  void SetItems(Items items, EquipmentUserDataElement* mergeItem = nullptr);
  void UpdateCellViewsHolder(ClothesGridItemViewsHolder& cell) override;
  ClothesItem* GetItemByIndex(int index) const;  // null while it is out of view

 private:
  Items Data;
  EquipmentUserDataElement* MergeData = nullptr;
};
