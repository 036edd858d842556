// Builds up the restaurant, brings its visitors and lets it play by itself.
#pragma once
#include "engine/ui/Text.h"

class RestaurantCheats : public Component {
 public:
  void OnCreate() override { ShowStates(); }

  void UpgradeAllUpgrades();
  void UpgradeAllBenchesMaxWindow();
  void SkipLvlCheat();
  void SkipTutorial();
  void SkipAllTutorialExceptEvents();
  void CallInvestor();
  void CallStaff();
  void CallBanner();
  void AutoPlayClick();
  void SwitchInstaTips();
  void SwitchItemsUpgradeSystem();

  FIELDS(instaTipsText, autoPlayText, upgradeSystemText)
  OPERATIONS(UpgradeAllUpgrades, UpgradeAllBenchesMaxWindow, SkipLvlCheat, SkipTutorial,
             SkipAllTutorialExceptEvents, CallInvestor, CallStaff, CallBanner, AutoPlayClick, SwitchInstaTips,
             SwitchItemsUpgradeSystem)

 private:
  void ShowStates();
  Ref<Text> instaTipsText, autoPlayText, upgradeSystemText;
};
