#include "shop/subscription/SubscriptionSlot.h"

#include "app/InfoController.h"
#include "engine/ui/CentreOf.h"
#include "equipment/rewards/KitElementFlight.h"
#include "game/rewards/KitElementSprite.h"
#include "shop/SubscriptionController.h"

COMPONENT(SubscriptionSlot)

static SubscriptionUserData& Record() { return SubscriptionController::Get().Record(); }

void SubscriptionSlot::Init(const ShopKitElement& element) {
  shopKitElement = element;
  shopKitElement.count = std::max(element.count, Record().GetRewardCount(element.rewardType));
  icon->SetSprite(Utility::GetKitElementSprite(element));
  count->SetText("x" + std::to_string(shopKitElement.count));
}

void SubscriptionSlot::SetClaimed(bool canClaim, bool isClaimed) {
  layoutGroup->ChangeLayout().pad[3] = canClaim ? footerRoom : 0;
  footer->SetActive(canClaim);
  takeButton->SetActive(!isClaimed);
  check->SetActive(isClaimed);
  iconTextContainer->alpha = canClaim && isClaimed ? .5f : 1;
}

void SubscriptionSlot::GiveRewardAnimation() { LetKitElementFly(shopKitElement, CentreOf(ElementOf(*icon))); }

void SubscriptionSlot::Click() { InfoController::Show(shopKitElement); }

void SubscriptionSlot::ClaimClick() {
  if (!Record().HasReward(shopKitElement.rewardType)) return;
  DBHelper::AllOrNothing([this] {
    Record().ClaimReward(shopKitElement.rewardType);
    SubscriptionUserStorage::Get().UpdateItem(Record());
  });
  GiveRewardAnimation();
  SubscriptionController::Get().OnPresentsChanged.Raise();
}
