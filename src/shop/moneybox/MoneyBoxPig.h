// The money box that grows: its level, and a pig that gets livelier the fuller it is.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Text.h"
#include "shop/MoneyBoxController.h"

class MoneyBoxPig : public Component {
 public:
  void OnCreate() override;
  void OnEnable() override { Idle(); }

  FIELDS(piggy, currentLevelText)

 private:
  void Idle();
  void FollowCount(int count);
  void BeginLevel();

  Ref<Animator> piggy;
  Ref<Text> currentLevelText;
  MoneyBoxState state = MoneyBoxState::NotEnough;
};
