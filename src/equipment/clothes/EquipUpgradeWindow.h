#pragma once
#include "engine/ui/Bar.h"
#include "equipment/clothes/ClothesGrid.h"
#include "ui/GameWindow.h"

// How far a garment is on its way to the next level.
class EquipUpgradeProgressPanel : public Component {
 public:
  void SetInfo(float progress);
  // However many levels come or go, the bar runs through its end once.
  void AnimateInfo(int addedLevels, float progress);
  FIELDS(fillImage, fullTimeFilling)

 private:
  float Duration(float from, float to) const;

  Ref<Bar> fillImage;
  float fullTimeFilling = .5f;
  int _lastAddedLevels = 0;
  Tween _tween;
};

// Improves a garment by using up others for the same place.
class EquipUpgradeWindow : public GameWindow<EquipUpgradeWindow>, public IClothesGridContainer {
 public:
  static Task<> ShowAsync(EquipmentUserDataElement& item, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  bool NeedSetClickedState() const override;
  bool CanShowUpgradePin() const override { return true; }
  bool CanShowBestPin() const override { return true; }
  void OnCardClicked(EquipmentUserDataElement& item) override;

  // For the tutorial
  bool CanAddMore() const;
  bool HasChosen() const { return !_selectedSlots.empty(); }
  ClothesItem* GetItemByIndex(int index) const { return gridAdapter->GetItemByIndex(index); }
  Element& UpgradeButtonRect() const { return ElementOf(*upgradeButton); }
  Element& CloseButtonRect() const { return ElementOf(*closeButton); }
  Ref<Element> TutorialRect;

  FIELDS(item, wearName, levelText, lvlAdditional, maxText, revenueCurrentLvl, revenueNextLvl, arrow,
         selectItemText, selectItemTextBackground, selectedCount, upgradeButton, gridAdapter,
         equipUpgradeProgressPanel, TutorialRect)

 private:
  void PreInit() override;
  void SetGridAdapter();
  void SetLevelUI();
  float GetFillAmount() const;
  int GetAddedLevels() const;
  Routine<> ShowWarning();
  void UpgradeButtonClicked();
  bool IsValuable(const EquipmentUserDataElement& piece) const;
  void UpgradeConfirmClicked();

  Ref<ClothesPicture> item;
  Ref<Text> wearName, levelText, lvlAdditional, revenueCurrentLvl, revenueNextLvl, selectItemText,
      selectedCount;
  Ref<Element> maxText, arrow, selectItemTextBackground;
  Ref<Button> upgradeButton;
  Ref<ClothesGridAdapter> gridAdapter;
  Ref<EquipUpgradeProgressPanel> equipUpgradeProgressPanel;

  EquipmentUserDataElement* _data = nullptr;
  std::vector<EquipmentUserDataElement*> _selectedSlots;  // in the order in which they were chosen
  RoutineHandle warning;
};

// Asks before clothes are used up that are worth more.
class EquipUpgradeConfirmationWindow : public GameWindow<EquipUpgradeConfirmationWindow>,
                                       public IClothesGridContainer {
 public:
  using Items = std::vector<EquipmentUserDataElement*>;
  static Task<> ShowAsync(Items selectedElements, std::function<void()> onConfirmAction,
                          WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  bool NeedSetClickedState() const override { return false; }
  bool CanShowUpgradePin() const override { return true; }
  bool CanShowBestPin() const override { return true; }
  void OnCardClicked(EquipmentUserDataElement&) override {}

  FIELDS(confirmButton, cancelButton, gridAdapter)

 private:
  void PreInit() override;
  void Confirm();
  void Cancel();

  Ref<Button> confirmButton, cancelButton;
  Ref<ClothesGridAdapter> gridAdapter;
  Items _selectedElements;
  std::function<void()> _onConfirmAction;
};
