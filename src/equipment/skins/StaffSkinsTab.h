#pragma once
#include "engine/objects/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/LivePicture.h"
#include "equipment/skins/StaffSkinItem.h"
#include "hud/buttons/BuyForCurrencyButton.h"

// The staff's uniforms: the chosen one on a cook and a waiter, and below all that there are.
class StaffSkinsTab : public Component, public Published<StaffSkinsTab> {
 public:
  static bool IsOfThisSeason(const StaffSkinData& skin);  // a gift of the season that runs

  void SelectEquippedSkin();
  void SelectItem(const StaffSkinData& skin);
  void SaveAndUpdateView();  // the player's uniforms have changed

  void BuyForHardClicked();
  void EquipButtonClick();
  void GoButtonClick();  // to where the chosen one can be had

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;

  // For the tutorial
  static constexpr int kCat = 4;
  Element* GetCatSuit() const;  // null while it is out of view
  bool IsCatSelected() const { return _selectedSkinData && _selectedSkinData->id == kCat; }
  Element& GetEquipSuit() const { return *_equipButton; }
  bool IsEquipedClicked() const { return !_equipButton->IsActive(); }
  void SetDragActive(bool isActive) { _skinsGridAdapter->View().isLocked = !isActive; }

  FIELDS(_skinsGridAdapter, rawImage, _eventBorder, _hardButton, _equipButton, goButton, _infoTextGO,
         _infoText, _countText, _name, _description, _closedText, _currentBonusGO, _currentBonus,
         _totalBonusGO, _totalBonus)
  OPERATIONS(BuyForHardClicked, EquipButtonClick, GoButtonClick)

 private:
  void ShowSkins();
  void UpdateView();
  void SetLocals();
  void SetBonuses();
  void ShowButtons();
  void ShowTokenInfo();
  Routine<> ShowInfoPanel();

  Ref<StaffSkinsGridAdapter> _skinsGridAdapter;
  Ref<LivePicture> rawImage;
  Ref<Picture> _eventBorder;
  Ref<BuyForCurrencyButton> _hardButton;
  Ref<Element> _equipButton, goButton, _infoTextGO, _currentBonusGO, _totalBonusGO;
  Ref<Text> _infoText, _countText, _name, _description, _closedText, _currentBonus, _totalBonus;

  const StaffSkinData* _selectedSkinData = nullptr;
  RoutineHandle showingInfo;
};
