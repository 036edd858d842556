// A gift passes by: money for an advertisement. It waits while the player watches one.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

enum class BannerType { Soft, Hard };

class Banner : public Component {
 public:
  void Show(bool isForceSkip, bool isUnLimitTime);  // skipped is the advertisement: it is a present
  void Hide();
  void Click();
  bool IsShowing() const { return isShowing; }

  void OnCreate() override;
  FIELDS(type, count, animator, isFreeGO, adGO, noAdGO, _timerGO, _timerFill, secondaryEventTokenGo,
         secondaryEventTokenCount, secondaryEventTokenIcon)
  OPERATIONS(Click, OnHidden)

 private:
  double GetAmount() const;
  void InitBonus();  // what a season's event adds
  const char* Placement() const { return type == BannerType::Hard ? "hard_banner_ad" : "soft_banner_ad"; }
  Routine<> HideInTime();
  Task<> Earn();
  void Reward();
  void OnHidden() { Owner().SetActive(false); }

  BannerType type{};
  Ref<Text> count, secondaryEventTokenCount;
  Ref<Animator> animator;
  Ref<Element> isFreeGO, adGO, noAdGO, _timerGO, secondaryEventTokenGo;
  Ref<Picture> _timerFill, secondaryEventTokenIcon;
  double _count = 0;
  bool isShowing = false, isWatching = false, isPresent = false;
};
