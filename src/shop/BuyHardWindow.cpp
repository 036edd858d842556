#include "shop/BuyHardWindow.h"

#include <algorithm>

#include "game/base/StartsWith.h"
#include "game/money/CurrencyStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/shop/Shop.h"
#include "game/texts/Localization.h"
#include "shop/ChestPreviewWindow.h"
#include "shop/ShopController.h"
#include "shop/window/ShopWindow.h"
#include "sound/SoundsManager.h"

COMPONENT(BuyHardWindow)

static bool IsOffered(CurrencyType type) {
  auto* open = BuyHardWindow::Get();
  return WindowController::Get().WindowIsLoading<BuyHardWindow>() ||
         (open && !open->IsHiding() && open->SoldCurrency() == type);
}

static void OfferMissing(CurrencyType type, double missing) {
  if (type != CurrencyType::Hard && type != CurrencyType::EventToken) return;  // the others aren't sold
  if (ShopWindow::IsInFront()) return CurrencyOffers::Get().ShowShop(type);
  if (!IsOffered(type)) BuyHardWindow::ShowAsync(type, missing, WindowPriority::FromClick).Forget();
}
STARTS_WITH(Game, PlayerHelper::Get().OnMissing.Subscribe(&Run::Get<Subscriber>(), OfferMissing))

Task<> BuyHardWindow::ShowAsync(CurrencyType currency, double difference, WindowPriority priority) {
  co_await OpenAnother(priority, [=](auto& window) {
    window.currency = currency;
    window._difference = difference;
  });
}

const ShopSlotData* BuyHardWindow::FindSlot(CurrencyType currency, double difference) {
  auto type = currency == CurrencyType::EventToken ? SlotRewardType::EventToken : SlotRewardType::Hard;
  auto* known = ShopSlotDataStorage::Get().GetSlotByRewardType(type);
  auto slots = known ? *known : std::vector<const ShopSlotData*>();
  std::erase_if(slots, [](auto* slot) { return slot->slotType == ShopSlotType::Free; });
  std::ranges::sort(slots, {}, [](auto* slot) { return std::pair(slot->rewardCount, slot->id); });
  for (auto* slot : slots) {
    if (slot->rewardCount >= difference && ShopController::Get().CheckSlotActivation(*slot)) return slot;
  }
  return slots.empty() ? nullptr : slots.back();
}

void BuyHardWindow::PreInit() {
  constexpr int NOT_ENOUGH_GEMS_LOCAL = 1009, NOT_ENOUGH_ESSENCE_LOCAL = 1010, CHECKOUT_GEMS_LOCAL = 1011,
                CHECKOUT_ESSENCE_LOCAL = 1012;
  GameWindow::PreInit();
  bool isHard = currency == CurrencyType::Hard;
  _icon->SetSprite(CurrencyStorage::Get().GetSpriteByType(currency));
  _notEnoughText->SetText(Utility::Translate(isHard ? NOT_ENOUGH_GEMS_LOCAL : NOT_ENOUGH_ESSENCE_LOCAL));
  _checkoutText->SetText(Utility::Translate(isHard ? CHECKOUT_GEMS_LOCAL : CHECKOUT_ESSENCE_LOCAL));
  auto* slot = FindSlot(currency, _difference);
  _slotItem->Owner().SetActive(slot);
  if (slot) _slotItem->Init(*slot, *this);
  ShopController::Get().OnBought.Subscribe(this, [this, slot](auto& bought) {
    if (&bought == slot) Hide();
  });
}

void BuyHardWindow::ShopButtonClick() {
  if (auto* chest = ChestPreviewWindow::Get()) chest->Hide();  // it lies over the shop
  CurrencyOffers::Get().ShowShop(currency);
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  Hide();
}

// Whatever lay over it may have brought the gems.
void BuyHardWindow::OnBecomeTopWindowAgain() {
  GameWindow::OnBecomeTopWindowAgain();
  Hide();
}
