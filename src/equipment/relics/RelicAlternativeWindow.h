#pragma once
#include "equipment/relics/RelicWindow.h"
#include "equipment/skins/StaffSkinsTab.h"
#include "hud/CurrencyWidgets.h"

// Relics that the player unlocks in any order, and on another page the uniforms of his staff.
class RelicAlternativeWindow : public RelicWindow {
 public:
  static Task<> ShowOnOpenedSkins(WindowPriority priority);

  bool HasMultiTouch() const override { return false; }
  void OnHide() override;
  void UpdateView() override;

  void SetRelicActiveState() { Show(false); }
  void SetSkinActiveState() { Show(true); }
  void OnRelicClicked();
  void OnSkinClicked();
  void HelpWindowClicked();

  FIELDS(staffSkinTab, currencyWidgets, skinTabButton, relicTabButton, skinTabActiveState,
         skinTabInActiveState, relicTabActiveState, relicTabInActiveState, skinsPanel, relicPanel, relicPin,
         skinsPin, tabRow, underAwning, relicContainerRectTransform, relicContainerPosYDefault,
         relicContainerPosYEvent)
  OPERATIONS(OnRelicClicked, OnSkinClicked, HelpWindowClicked)

 private:
  void PreInit() override;
  std::vector<const RelicData*> GetRelics() const override;  // the player's first
  void MakeRoomForTabs();
  void Show(bool areSkins);
  void ShowPins();

  Ref<StaffSkinsTab> staffSkinTab;
  Ref<CurrencyWidgets> currencyWidgets;
  Ref<Element> skinTabButton, relicTabButton, skinTabActiveState, skinTabInActiveState, relicTabActiveState,
      relicTabInActiveState, skinsPanel, relicPanel, relicPin, skinsPin, tabRow, underAwning,
      relicContainerRectTransform;
  float relicContainerPosYDefault = 0,
        relicContainerPosYEvent = 0;  // with the tabs above it, and without them
};
