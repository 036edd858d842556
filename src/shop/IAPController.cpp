#include "shop/IAPController.h"

#include <nlohmann/json.hpp>

#include "engine/base/Cipher.h"
#include "engine/base/Json.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/tasks/Loop.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "server/ClientServerMessage.h"
#include "services/Settings.h"
#include "shop/IAPXsollaController.h"
#include "shop/ShopController.h"

namespace {

constexpr double kLongestPause = 60;     // seconds between two questions for what was paid
constexpr double kPauseBeforeInit = 15;  // where the store couldn't be reached

enum class PurchaseState { None, Purchased, Deferred = 4 };

// A receipt is a text in a text in a text. Only the innermost is signed, so nothing beside it counts.
struct Receipt {
  PurchaseState purchaseState = PurchaseState::None;
  std::string productId, purchaseToken, developerPayload;
  bool isSigned = false;

  bool IsFor(const StoreProduct& product) const {
    return isSigned && productId == product.id && !purchaseToken.empty();
  }
};

Receipt ReadReceipt(const std::string& receipt) {
  auto part = [](const Json& json, const char* name) { return json.value(name, std::string()); };
  try {
    auto payload = ParseJson(part(ParseJson(receipt), "Payload"));
    std::string text = part(payload, "json");
    auto purchase = ParseJson(text);
    return {.purchaseState = PurchaseState(purchase.value("purchaseState", 0)),
            .productId = part(purchase, "productId"),
            .purchaseToken = part(purchase, "purchaseToken"),
            .developerPayload = part(purchase, "developerPayload"),
            .isSigned = IsSignedBy(text, part(payload, "signature"), Settings::Get().storeKey)};
  } catch (const std::exception&) {
    return {};  // a layer is missing
  }
}

const ShopSlotData* FindSlot(const std::string& storeId) {
  return ShopSlotDataStorage::Get().GetObjectByStoreId(storeId);
}

std::string Dollars(float price) { return "$" + NumberText(price, 2); }

}  // namespace

IIAPController& IIAPController::Get() {
  if (IAPXsollaController::Get().Inited()) return IAPXsollaController::Get();
  return IAPController::Get();
}

void IIAPController::AskForLatePayments() {
  if (IAPController::Get().Inited()) IAPController::Get().RestoreSoon().Forget();
  IAPXsollaController::Get().RestartWebPayment();
}

std::string PlatformStoreId(const std::string& storeId) { return Replace(storeId, "{0}", "android"); }

void IAPController::Init() {
  std::vector<ProductDefinition> products;
  for (auto* slot : ShopSlotDataStorage::Get().GetValues()) {
    // The store delivers only what is asked for here, also what was paid before a sale began or ended.
    for (auto& id : {slot->storeId, slot->saleStoreId}) {
      if (!id.empty()) products.push_back({id, slot->type});
    }
    if (!slot->fakeStoreId.empty()) products.push_back({slot->fakeStoreId});
  }
  Log::Info("[IAP] IAPController::Init find {} product for load", products.size());
  PlatformStore::Get().Start(std::move(products), *this);
}

void IAPController::OnInitialized() {
  Log::Info("[IAP] IAPController::OnInitialized");
  isInited = true;
  for (auto& product : PlatformStore::Get().Products()) {
    if (product.receipt.empty()) continue;
    Log::Info("[IAP] IAPController::Product with receipt {}, {}", product.id, product.transactionId);
  }
  if (!areRestored) RestoreSoon().Forget();
}

// The store delivers at once, which is too early while the game starts or comes back from the store's page.
Task<> IAPController::RestoreSoon() {
  hasToRestore = true;
  if (std::exchange(isRestoring, true)) co_return;
  for (ResendPauses pauses(kLongestPause);; co_await pauses.Next()) {
    co_await Until(ShopController::CanGrant);
    hasToRestore = false;
    if (co_await RestoreTransactions() && !hasToRestore) break;
  }
  isRestoring = false;
  areRestored = true;
}

void IAPController::OnInitializeFailed(const std::string& reason) {
  Log::Error("[IAP] IAPController::OnInitializeFailed -> {}", reason);
  if (!isInited) InitLater().Forget();
}

Task<> IAPController::InitLater() {
  co_await RealSeconds(kPauseBeforeInit);
  Init();
}

Task<bool> IAPController::RestoreTransactions() {
  Log::Info("[IAP] RestorePurchases started ...");
  bool isRestored = co_await PlatformStore::Get().RestorePurchases();
  Log::Info(
      "[IAP] RestorePurchases continuing: {}. If no further messages, no purchases available to restore.",
      isRestored ? "True" : "False");
  co_return isRestored;
}

void IAPController::InitiatePurchase(const std::string& storeId) {
  Log::Error("[IAP] IAPController::InitiatePurchase Inited{}", isInited ? "True" : "False");
  if (!isInited) return;
  auto platformStoreId = PlatformStoreId(storeId);
  bool isKnown = PlatformStore::Get().Find(platformStoreId).has_value();
  Log::Error("[IAP] IAPController::InitiatePurchase product is not null {}  platformStoreId {}",
             isKnown ? "True" : "False", platformStoreId);
  if (!isKnown) return;
  Log::Error("[IAP] IAPController::InitiatePurchase processing");
  PlatformStore::Get().Purchase(platformStoreId, PlayerUserStorage::Get().GetFirstServerId());
}

PurchaseResult IAPController::ProcessPurchase(const StoreProduct& product) {
  auto receipt = ReadReceipt(product.receipt);
  auto* slot = FindSlot(product.id);
  if (receipt.purchaseState == PurchaseState::Deferred) return PurchaseResult::Pending;
  if (!slot || !receipt.IsFor(product)) {
    Log::Error("[IAP] {} is not granted: {}", product.id,
               slot ? "it has no receipt of the store" : "no slot sells it");
    return PurchaseResult::Pending;
  }
  if (ShopController::CanGrant() && !ShopController::CanBeGranted(*slot)) return PurchaseResult::Pending;
  // What is owned for ever comes with each start, also where an old save doesn't name the purchase. The store
  // sells it once for all who play here. Anything else is for him who has ordered it.
  bool isForEver = product.type == ProductType::NonConsumable;
  if (!isForEver && PlayerUserStorage::Get().IsOtherPlayer(receipt.developerPayload))
    return PurchaseResult::Pending;
  if (isForEver && Contains(PlayerUserStorage::Get().GetData().purchasedInApps, slot->id))
    return PurchaseResult::Complete;
  bool isGranted = ShopController::Get().GrantPurchase(receipt.purchaseToken, [&] {
    auto [currency, price] = GetPrice(product.id);
    PlayerUserStorage::Get().AdMoneySpend(slot->price);
    ShopController::Get().IssueReward(*slot);
    StatHelper::SendShopPurchase(slot->id, product.id, 0, "an", price, currency);
  });
  if (isGranted) return PurchaseResult::Complete;
  RestoreSoon().Forget();
  return PurchaseResult::Pending;
}

// Perhaps only because the same is on its way already. So the shop still knows what follows it.
void IAPController::OnPurchaseFailed(const StoreProduct& product, const std::string& reason) {
  Log::Error("[IAP] IAPController::OnPurchaseFailed -> product: {}, reason: {}", product.id, reason);
}

std::optional<StoreProduct> IAPController::GetProductByStoreId(const std::string& storeId) const {
  auto product = PlatformStore::Get().Find(storeId);
  if (!product) Log::Error("[IAP] {} was not found", storeId);
  return product;
}

std::string IAPController::GetLocalPrice(const std::string& storeId) const {
  if (auto product = PlatformStore::Get().Find(storeId)) return product->priceText;
  auto* slot = FindSlot(storeId);
  return slot ? Dollars(slot->Price()) : "$";
}
float IAPController::GetLocalPriceFloat(const std::string& storeId) const {
  if (auto product = PlatformStore::Get().Find(storeId)) return float(product->price);
  auto* slot = FindSlot(storeId);
  return slot ? slot->Price() : 0;
}

std::string IAPController::GetFakePrice(const std::string& storeId) const {
  auto* slot = FindSlot(storeId);
  if (!slot) return "";
  if (auto product = PlatformStore::Get().Find(slot->fakeStoreId)) return product->priceText;
  if (!isInited) return Dollars(slot->fakePrice);
  Log::Error("Problem with data Id {}. Fake store id is wrong. Fake Store Id {}", slot->id,
             slot->fakeStoreId);
  return "";
}
float IAPController::GetFakePriceFloat(const std::string& storeId) const {
  auto* slot = FindSlot(storeId);
  if (!slot) return 0;
  auto product = PlatformStore::Get().Find(slot->fakeStoreId);
  return product ? float(product->price) : slot->fakePrice;
}

std::pair<std::string, std::string> IAPController::GetPrice(const std::string& storeId) const {
  auto product = PlatformStore::Get().Find(storeId);
  return {product ? product->currency : "USD", NumberText(GetLocalPriceFloat(storeId), 2)};
}
