// The buttons and balances of the HUD as the present city has them. There are four views; restaurantView.ui
// shows how one is written.
#pragma once
#include "engine/objects/Scene.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Bar.h"
#include "game/restaurants/CityStorage.h"
#include "hud/CurrencyWidgets.h"
#include "hud/LevelProgressAwards.h"

class HUDView : public Component, public Published<HUDView> {
 public:
  static Task<> UpdateView();  // makes the one for the level that is played, if that is another
  void InitHudView();          // another level stands there
  void Dispose() {}

  void UpdateProgress(bool isInit);  // of the restaurant
  void LiftAboveDock(float height);  // the quest and who passes by, as something stands below them

  void OnCreate() override;
  void OnFrame() override;
  void OpenSettingsWindow();

  HUDViewType myType = HUDViewType::Default;
  Ref<CurrencyWidgets> currencyWidgets;
  Ref<Bar> progress;       // of the restaurant; none in progress events, as its prizes
  Ref<Element> boostRoom;  // before it: needed while the income's multiplier shows there
  Ref<LevelProgressAwards> levelProgressAwards;
  Ref<Element> notifPlaceholder, questBtnBackground, progressStageButtonRect;
  // Features that come later find their parts of the view here.
  Ref<Element> chestWidget, investorButton, staffButton, boostWindowPanel, battlePassButton, moneyBoxButton,
      visitors;
  FIELDS(myType, currencyWidgets, progress, boostRoom, levelProgressAwards, notifPlaceholder,
         questBtnBackground, progressStageButtonRect, chestWidget, investorButton, staffButton,
         boostWindowPanel, battlePassButton, moneyBoxButton, visitors)
  OPERATIONS(OpenSettingsWindow)

 private:
  void MakeRoom(bool isWanted);
  float lifted = 0;
  bool makesRoom = false;  // the columns at both sides are out, for a bench's bubble
};
