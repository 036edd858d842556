#pragma once
#include "engine/ui/LivePicture.h"
#include "equipment/clothes/ClothesGrid.h"
#include "equipment/clothes/TopUpgradeWidget.h"
#include "equipment/clothes/WearSlot.h"
#include "equipment/clothes/WearTabs.h"
#include "ui/GameWindow.h"

// The player's outfit: the cook wears what is tried on, below lies the rest. On its other side clothes are
// merged.
class WearWindow : public GameWindow<WearWindow>, public IClothesGridContainer {
 public:
  static Task<> ShowAsync(WindowPriority priority);
  static void Refresh() {  // an open one: clothes have changed
    if (auto* window = Get()) window->UpdateWindow();
  }

  WindowType windowType() const override { return WindowType::FullScreen; }
  bool SilencesLevel() const override { return true; }
  void OnBecomeTopWindowAgain() override;
  void UpdateWindow();

  bool NeedSetClickedState() const override { return upgradeState->IsActive(); }
  bool CanShowUpgradePin() const override;
  bool CanShowBestPin() const override { return !NeedSetClickedState(); }
  void OnCardClicked(EquipmentUserDataElement& item) override;

  void LvlUpButtonClick(int slotIndex);
  void OnPlayerInfoClicked();
  void OnMergeInfoClicked();
  void ChangeWindowState();
  void OnUpgradeGradeClick();

  // For the tutorial
  ClothesItem* GetFirstSlot() const { return previewAdapter->GetItemByIndex(0); }
  ClothesItem* GetMergeItemByIndex(int index) const {
    return previewAdapterUpgradeState->GetItemByIndex(index);
  }
  WearSlot* GetEquippedSlot() const;  // the first one that isn't empty, or null
  void SetScrollEnabled(bool isEnabled) { previewAdapter->View().isLocked = !isEnabled; }

  Element& CloseButtonRect() const { return ElementOf(*closeButton); }

  Ref<TopUpgradeWidget> upgradeWidget;
  Ref<Element> revenueRect, NewToMergeButtonRect;

  FIELDS(playerRawImage, previewAdapter, previewAdapterUpgradeState, totalRevenue, equippedSlots, mergePins,
         wearTabsController, slotsTopButtonsContainer, oldMergeButton, wearState, upgradeState, upgradeWidget,
         unableToMergePanel, toShopButton, autoMergeButton, revenueRect, NewToMergeButtonRect)
  OPERATIONS(LvlUpButtonClick, OnPlayerInfoClicked, OnMergeInfoClicked, ChangeWindowState,
             OnUpgradeGradeClick)

 private:
  void PreInit() override;
  void ShowCook();
  void ShowWardrobe();
  void ShowMergeable();

  Ref<LivePicture> playerRawImage;
  Ref<ClothesGridAdapter> previewAdapter, previewAdapterUpgradeState;
  Ref<Text> totalRevenue;
  std::vector<Ref<WearSlot>> equippedSlots;  // head, body, hand and decoration
  std::vector<Ref<Element>> mergePins;
  Ref<WearTabsController> wearTabsController;
  Ref<Element> slotsTopButtonsContainer, oldMergeButton, wearState, upgradeState, unableToMergePanel;
  Ref<Button> toShopButton, autoMergeButton;
};
