#include "shop/offers/PlainOfferWindows.h"

#include "engine/base/Numbers.h"
#include "game/base/SettingsStorage.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/shop/ShopOfferUserStorage.h"
#include "game/texts/Localization.h"
#include "modules/content_management/LocalContentTools.h"
#include "shop/IAPXsollaController.h"

COMPONENT(AdSkipOfferWindow)
COMPONENT(X2OfferWindow)
COMPONENT(X4OfferWindow)
COMPONENT(DefaultOfferWithImage)

void AdSkipOfferWindow::PreInit() {
  OfferWindow::PreInit();
  bool isOnWeb = IAPXsollaController::NeedUsexsolla();
  xsollaHardSlot->SetActive(isOnWeb);
  xsollaHardCount->SetText("х" + NumberText(SettingsStorage::Get().GetXsollaHardCountForAdSkip(), 2));
}

void X4OfferWindow::PreInit() {
  OfferWindow::PreInit();
  constexpr int kDay = 24 * 3600;
  auto* kit = ShopKitStorage::Get().GetObjectByID(shopSlotData->rewardId);
  if (!kit || shopSlotData->rewardType != SlotRewardType::Kit) return;
  for (auto& element : kit->elements) {
    if (element.rewardType != KitElementType::AdditionalMultiplierBonus) continue;
    description->SetText(
        Utility::Translate(shopSlotData->description, {std::to_string(element.count / kDay)}));
  }
}

Task<> DefaultOfferWithImage::Show(const ShopOfferData& data, WindowPriority priority) {
  co_await Open(priority, [&](auto& window) { window.shopOfferData = &data; });
}

void DefaultOfferWithImage::PreInit() {
  BaseOfferWindow::PreInit();
  if (priority != WindowPriority::FromClick) {
    auto& record = *ShopOfferUserStorage::Get().GetDataOrCreateNew(shopOfferData->id, true);
    ++record.countOfWatchToday;
    ShopOfferUserStorage::Get().UpdateItem(record);
  }
  LocalContentTools::Get().SetSprite(this, shopSlotData->icon, *icon).Forget();
  title->SetText(Utility::Translate(shopSlotData->title));
}
