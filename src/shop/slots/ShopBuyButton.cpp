#include "shop/slots/ShopBuyButton.h"

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "engine/content/Content.h"
#include "equipment/chests/ChestWindow.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/ChestsOfHud.h"
#include "game/money/CurrencyStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/texts/Localization.h"
#include "shop/IIAPController.h"

COMPONENT(ShopBuyButton)

static constexpr int kFree = 156;

static int CountChests(const ShopSlotData& slot) {
  return slot.rewardType == SlotRewardType::Chest
             ? PlayerUserStorage::Get().GetChestsInStockCount(slot.rewardId)
             : 0;
}

int ShopBuyButton::CountOwned(const ShopSlotData& slot) {
  int chests = CountChests(slot);
  return chests > 0 ? chests - ChestsOfHud::Get().GetWithholdCount(slot.rewardId)
                    : ShopSlotUserDataStorage::Get().GetDataOrCreateNew(slot.id, true)->accumulated;
}

bool ShopBuyButton::OpenOwnedChests(const ShopSlotData& slot) {
  if (CountChests(slot) == 0 || CountOwned(slot) <= 0) return false;
  ChestWindow::Show({.chest = ChestStorage::Get().GetObjectByID(slot.rewardId)});
  return true;
}

void ShopBuyButton::Init(const ShopSlotData& slot) {
  isInactive = false;
  lockIcon->Owner().SetActive(false);
  originalPrice->Owner().SetActive(false);
  saleFireGO->SetActive(false);
  currencyImg->material = Material::Plain;
  if (int owned = CountOwned(slot); owned > 0) {
    auto icon = slot.accumulatedIcon.empty() ? nullptr : Content::Get().Load<Sprite>(slot.accumulatedIcon);
    return Show(accumulatedSprite, std::to_string(owned), icon);
  }
  auto& currencies = CurrencyStorage::Get();
  switch (slot.slotType) {
    case ShopSlotType::Inapp:
      return ShowStorePrice(slot);
    case ShopSlotType::Hard:
      return Show(hardSprite, NumberText(slot.Price(), 2), currencies.GetSpriteByType(CurrencyType::Hard));
    case ShopSlotType::Essence:
      return Show(essenceSprite, NumberText(slot.Price(), 2),
                  currencies.GetSpriteByType(CurrencyType::EventToken));
    case ShopSlotType::Advertising:
      return Show(adSprite, Utility::Translate(kFree), adIcon);
    case ShopSlotType::Free:
      return Show(hardSprite, Utility::Translate(kFree));
  }
}

void ShopBuyButton::Show(const SpriteRef& back, const std::string& text, const SpriteRef& icon) {
  bckg->SetSprite(back);
  price->SetText(text);
  currencyImg->SetSprite(icon);
  currencyImg->Owner().SetActive(icon != nullptr);
}

void ShopBuyButton::ShowStorePrice(const ShopSlotData& slot) {
  auto& store = IIAPController::Get();
  auto& id = slot.StoreId();
  Show(realSprite, store.GetLocalPrice(id));
  if (slot.fakeStoreId.empty()) return ShowDiscount(slot.fakeSalePercent);
  originalPrice->SetText(store.GetFakePrice(id));
  originalPrice->Owner().SetActive(true);
  float before = store.GetFakePriceFloat(id), now = store.GetLocalPriceFloat(id);
  if (before > 0) ShowDiscount(100 - int(RoundHalfToEven(100 * now / before)));
}

void ShopBuyButton::ShowDiscount(int percent) {
  saleFireGO->SetActive(percent > 0);
  saleFirePercent->SetText(fmt::format("-{}%", percent));
}

void ShopBuyButton::SetInactiveState(bool withLockIcon, bool showAsActive) {
  isInactive = true;
  lockIcon->Owner().SetActive(withLockIcon);
  if (showAsActive) return;
  bckg->SetSprite(inactiveSprite);
  currencyImg->material = Material::Grey;
}
