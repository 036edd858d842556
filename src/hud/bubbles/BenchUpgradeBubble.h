// Stands over a bench that was tapped: installs it, or tells how good it is and upgrades it. There is one;
// the next bench that is tapped has it over itself.
#pragma once
#include "advertising/AdButton.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Effect.h"
#include "game/level/BenchUpgradeReward.h"
#include "hud/Star.h"
#include "hud/bubbles/BaseBubble.h"
#include "hud/bubbles/BenchBonusBar.h"
#include "hud/bubbles/UpgradeBubbleWidgetsController.h"
#include "hud/buttons/BuyForCurrencyButton.h"

class BenchGiftBubble;

class BenchUpgradeBubble : public BaseBubble {
 public:
  void Init(Bench& bench, float desiredHeight);
  void Hide();
  bool IsShowing() const { return isShowing; }  // it grows: its buttons don't work yet

  BenchGiftBubble* GetGiftBubble();  // a new one, in place of the open one
  void HideGiftBubble();

  void SetPosition() override;
  void OnCreate() override;
  void OnFrame() override { UpdateButtonState(); }

  void OnShowAnimationStart();
  void OnShowAnimationEnd();
  void OnHideAnimationEnd() { Owner().SetActive(false); }
  void OnInstallButtonClick();
  void OnUpgradeButtonClick();

  Ref<Animator> animator;
  std::string hideTrigger;
  Ref<Element> notOpenedState, openedState;
  std::vector<Ref<Text>> benchNames;
  Ref<Picture> benchIcon;
  Ref<BuyForCurrencyButton> upgradeButton, installButton;
  Ref<Text> level, revenue, nextRevenue, time;
  Ref<Element> nextRevenueGO;
  Ref<Element> crown;
  std::vector<Ref<Star>> stars;  // a row
  Ref<Text> nextStar;
  Ref<Element> nextStarGO;
  Ref<BenchBonusBar> bonusBar;
  Ref<AdButton> adButton;
  Ref<Element> adButtonCountGO;
  Ref<Text> adButtonText, adButtonTextSkip, upgradeText;
  Ref<Effect> _upgradeEffect, _perfectEffect;
  Ref<Element> tableBadge, doublingBadge, triangle;
  Ref<UpgradeBubbleWidgetsController> _widgetsController;
  Ref<Element> _widgetRect;
  FIELDS(animator, hideTrigger, notOpenedState, openedState, benchNames, benchIcon, upgradeButton,
         installButton, level, revenue, nextRevenue, time, nextRevenueGO, crown, stars, nextStar, nextStarGO,
         bonusBar, adButton, adButtonCountGO, adButtonText, adButtonTextSkip, upgradeText, _upgradeEffect,
         _perfectEffect, tableBadge, doublingBadge, triangle, _widgetsController, _widgetRect)
  OPERATIONS(OnShowAnimationStart, OnShowAnimationEnd, OnHideAnimationEnd, OnInstallButtonClick,
             OnUpgradeButtonClick)

 private:
  bool IsOpen() const;
  void InitUI();
  void UpdateButtonState();
  void InitUpgradeButton();
  void InitRevenue();
  void InitStars();
  void InitNextStar();
  void InitAdButton();
  void UpgradeBenchForAd(Ref<Bench> paid);
  void Celebrate(int from);  // the levels above that one
  void RewardLevels(const Bench& raised, int from);
  void Reward(const BenchUpgradeReward& reward, Vector2 from);
  void FlyBenchReward(const Bench& raised, int benchLevel, bool isAlone);
  void ShowBadge(Element& badge, RoutineHandle& hiding);
  Routine<> HideBadgeLater(Ref<Element> badge);

  Ref<Bench> bench;
  Ref<BenchGiftBubble> _giftBubble;
  RoutineHandle hidingTableBadge, hidingDoublingBadge;
  bool isShowing = false;
};
