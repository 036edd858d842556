// The uniforms, side by side.
#pragma once
#include "engine/ui/ListAdapter.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/skins/StaffSkinsStorage.h"

// One of them: worn, owned, to be had or still closed.
class StaffSkinItem : public Component {
 public:
  void Init(const StaffSkinData& skin);
  void Click();

  FIELDS(_equippedIcon, _selectedFrame, _lockedBlur, _lockedIcon, _pin, _lockedTextBack, _cage, _background,
         _icon, descriptionTextGo, descriptionText, descriptionTextShadow)
  OPERATIONS(Click)

 private:
  void ShowState();
  void ShowSource();

  const StaffSkinData* SkinData = nullptr;
  Ref<Element> _equippedIcon, _selectedFrame, _lockedBlur, _lockedIcon, _pin, descriptionTextGo;
  Ref<Picture> _lockedTextBack, _cage, _background, _icon;
  Ref<Text> descriptionText, descriptionTextShadow;
};

struct StaffSkinsGridItemViewsHolder : ViewsHolder {
  StaffSkinItem* item = nullptr;
  void CollectViews() override { item = Root().FindBelow<StaffSkinItem>(); }
};

class StaffSkinsGridAdapter : public GridAdapter<StaffSkinsGridItemViewsHolder> {
 public:
  void SetItems(std::vector<const StaffSkinData*> items) {
    Data = std::move(items);
    ResetItems(int(Data.size()));
  }
  StaffSkinItem* FindItem(int skinId) const;  // null while it is out of view

 private:
  void UpdateCellViewsHolder(StaffSkinsGridItemViewsHolder& cell) override {
    cell.item->Init(*Data[size_t(cell.ItemIndex())]);
  }
  std::vector<const StaffSkinData*> Data;
};
