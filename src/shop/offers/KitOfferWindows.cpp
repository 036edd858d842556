#include "shop/offers/KitOfferWindows.h"

#include "app/InfoController.h"
#include "engine/ui/CentreOf.h"
#include "equipment/rewards/KitElementFlight.h"
#include "equipment/rewards/RewardViews.h"
#include "game/texts/Localization.h"
#include "modules/content_management/LocalContentTools.h"
#include "shop/window/ShopWindow.h"

COMPONENT(SpecialOfferWindow)
COMPONENT(StarterPackOfferWindow)

const std::vector<ShopKitElement>& KitOfferWindow::Kit() const {
  static const std::vector<ShopKitElement> kNothing;
  auto* kit = ShopKitStorage::Get().GetObjectByID(shopSlotData->rewardId);
  return kit ? kit->elements : kNothing;
}

void KitOfferWindow::InitSlots(const std::vector<Ref<Element>>& places) {
  slots = places;
  for (size_t i = 0; i < slots.size(); ++i) {
    slots[i]->SetActive(i < Kit().size());
    if (i >= Kit().size()) continue;
    auto& card = *slots[i]->FindBelow<OfferWindowSlotRewardView>();
    card.Init(Rewards::ConvertShopKitElementToRewardData(Kit()[i]));
    card.SetOnSlotClick([element = Kit()[i]] { InfoController::Show(element); });
  }
}

// What has no place in the HUD stays where it is; the shop shows its own chests.
static bool Flies(KitElementType type) {
  using enum KitElementType;
  if (type == Chest) return !ShopWindow::IsInFront();
  return type == Hard || type == EventToken || type == ProgressEventCard;
}

void KitOfferWindow::OnRewardAction() {
  for (size_t i = 0; i < std::min(slots.size(), Kit().size()); ++i) {
    if (Flies(Kit()[i].rewardType)) LetKitElementFly(Kit()[i], CentreOf(*slots[i]));
  }
}

void SpecialOfferWindow::PreInit() {
  OfferWindow::PreInit();
  LocalContentTools::Get().SetSprite(this, shopOfferData->icon, *icon).Forget();
  if (shopOfferData->title > 0) title->SetText(Utility::Translate(shopOfferData->title));
  switch (Kit().size()) {
    case 0:
    case 1:
    case 2:
      return ShowLayout(*twoElementsGO, slotsForTwoElementContainer);
    case 3:
    case 4:
      return ShowLayout(*fourElementsGO, slotsForFourElementContainer);
    default:
      return ShowLayout(*manyElementsGO, slotsForManyElementContainer);
  }
}

void SpecialOfferWindow::ShowLayout(Element& group, const std::vector<Ref<Element>>& places) {
  for (auto& other : {twoElementsGO, fourElementsGO, manyElementsGO}) other->SetActive(&*other == &group);
  InitSlots(places);
}

void StarterPackOfferWindow::PreInit() {
  OfferWindow::PreInit();
  InitSlots(slotContainers);
}
