#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/prizes/ShopKitStorage.h"

// One present of the subscription. While that runs, it is taken here.
class SubscriptionSlot : public Component {
 public:
  void Init(const ShopKitElement& element);
  void SetClaimed(bool canClaim, bool isClaimed);
  void GiveRewardAnimation();

  FIELDS(footer, iconTextContainer, icon, count, takeButton, check, layoutGroup, footerRoom)
  OPERATIONS(Click, ClaimClick)

 private:
  void Click();
  void ClaimClick();

  Ref<Element> footer, iconTextContainer, takeButton, check, layoutGroup;
  Ref<Picture> icon;
  Ref<Text> count;
  float footerRoom = 0;
  ShopKitElement shopKitElement;
};
