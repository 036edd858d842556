#pragma once
#include "equipment/chests/ChestWindow.h"

// What came of merging many: few are shown large, more in a grid.
class AutoMergeSplashWindow : public GameWindow<AutoMergeSplashWindow> {
 public:
  static Task<> ShowAsync(std::vector<struct EquipmentUserDataElement*> newItems, WindowPriority priority);

  WindowType windowType() const override { return WindowType::FullScreen; }
  FIELDS(newItemText, itemsGridAdapter, bigItemsContainer, bigItemTemplate)

 private:
  void PreInit() override;

  Ref<Text> newItemText;
  Ref<ChestGridAdapter> itemsGridAdapter;
  Ref<Element> bigItemsContainer;
  std::string bigItemTemplate;
  std::vector<RewardRef> _newItems;
};
