// More income for a few minutes a video; for players who subscribed, for good.
#pragma once
#include "advertising/AdButton.h"
#include "engine/objects/Scene.h"
#include "game/boosts/Boosts.h"

class AdBoostWidget : public Component, public Published<AdBoostWidget>, public Boosts {
 public:
  using Published<AdBoostWidget>::Get;

  bool IsAdBoostActive() override;
  double ADRevenue() override;  // what the income is multiplied by
  int ADTime() const;           // seconds that a video gives
  static void AdBonus();        // one was watched

  void OnEnable() override { StartRoutine(Refresh()); }
  void Click() {}

  float _adRevenue = 2, _adTime = 300;
  FIELDS(freeState, adState, adButton, revenueText, revenueTextFree, timeText, timerGO, timerText, _adRevenue,
         _adTime)
  OPERATIONS(Click)

 private:
  Routine<> Refresh();
  void UpdateView();

  Ref<Element> freeState, adState, timerGO;
  Ref<AdButton> adButton;
  Ref<Text> revenueText, revenueTextFree, timeText, timerText;
};
