#include "equipment/clothes/ClothesGrid.h"

#include "game/clothes/EquipmentUserStorage.h"

COMPONENT(ClothesGridAdapter)

void ClothesGridAdapter::SetItems(Items items, EquipmentUserDataElement* mergeItem) {
  Data = std::move(items);
  MergeData = mergeItem;
  ResetItems(int(Data.size()));
}

void ClothesGridAdapter::UpdateCellViewsHolder(ClothesGridItemViewsHolder& cell) {
  auto* item = Data[size_t(cell.ItemIndex())];
  cell.item->Init(item);
  cell.item->SetFaderState(MergeData && !MergeData->CanMergeWithOther(*item));
}

ClothesItem* ClothesGridAdapter::GetItemByIndex(int index) const {
  auto* cell = static_cast<ClothesGridItemViewsHolder*>(FindVisible(index));
  return cell ? cell->item : nullptr;
}
