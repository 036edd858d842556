#include "services/local/LocalStore.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "engine/base/Cipher.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/device/AwayFromGame.h"
#include "engine/tasks/Loop.h"
#include "services/Settings.h"
#include "services/local/OutsideWorld.h"
#include "services/local/PriceList.h"

namespace {

constexpr double kSecondsToDecide = 2, kSecondsOfThanks = 1;
constexpr double kSecondsUntilLatePayment = 60;
constexpr double kSubscriptionSeconds = 30 * 24 * 3600;

// In the layers of the real ones: a text in a text in a text.
std::string MakeReceipt(const std::string& product, const std::string& transaction,
                        const std::string& developerPayload, double time, bool isPaid,
                        const std::string& key) {
  constexpr int kPurchased = 1, kDeferred = 4;
  Json purchase{{"productId", product},
                {"purchaseToken", transaction},
                {"purchaseTime", time * 1000},
                {"purchaseState", isPaid ? kPurchased : kDeferred},
                {"developerPayload", developerPayload}};
  std::string text = purchase.dump();
  Json payload{{"json", text}, {"signature", Sign(text, key)}, {"skuDetails", ""}, {"isOwned", isPaid}};
  return Json{{"Store", "LocalStore"}, {"TransactionID", transaction}, {"Payload", payload.dump()}}.dump();
}

}  // namespace

LocalStore::LocalStore() {
  if (till->key.empty()) {
    till->key = MakePrivateKey();
    till.Save();
  }
  auto& expected = Settings::Get().storeKey;
  if (expected.empty()) expected = PublicKeyOf(till->key);
}

void LocalStore::Start(std::vector<ProductDefinition> definitions, StoreListener& newListener) {
  listener = &newListener;
  opening.StopAll();
  opening.Start(Open(std::move(definitions)));
}

Routine<> LocalStore::Open(std::vector<ProductDefinition> definitions) {
  if (auto reached = co_await OutsideWorld::Get().Reach(); !reached) {
    listener->OnInitializeFailed(reached.error());
    co_return;
  }
  RenewSubscriptions();
  products.clear();
  auto& prices = PriceList::Get().entries;
  for (auto& definition : definitions) {
    auto price = prices.find(definition.id);
    if (price == prices.end() || Find(definition.id)) continue;
    StoreProduct product{.id = definition.id,
                         .type = definition.type,
                         .priceText = fmt::format("${:.2f}", price->second.dollars),
                         .price = price->second.dollars,
                         .currency = "USD"};
    WriteReceipt(product);
    products.push_back(std::move(product));
  }
  listener->OnInitialized();
  DeliverAll();
}

// Reads as the store knows it at this moment; the game learns of a renewal at its next start. What has ended
// can be bought again.
void LocalStore::RenewSubscriptions() {
  bool areKept = OutsideWorld::Get().keepsSubscriptions;
  double now = Time::DeviceUtc();
  std::erase_if(till->sales, [&](Sale& sale) {
    if (sale.endTime == 0 || sale.endTime > now) return false;
    while (areKept && sale.endTime <= now) sale.endTime += kSubscriptionSeconds;
    return !areKept;
  });
  till.Save();
}

void LocalStore::Purchase(const std::string& id, const std::string& developerPayload) {
  auto product = Find(id);
  if (!product) return Log::Warning("The store does not sell {}", id);
  if (isSelling) return listener->OnPurchaseFailed(*product, "ExistingPurchasePending");
  RenewSubscriptions();
  if (FindSale(id)) return listener->OnPurchaseFailed(*product, "DuplicateTransaction");
  selling.Start(Sell(*product, developerPayload));
}

// The money is taken while the sheet is still open: whatever happens then, the sale stands in the till.
Routine<> LocalStore::Sell(StoreProduct product, std::string developerPayload) {
  using Payment = OutsideWorld::Payment;
  isSelling = true;
  auto sheet = AwayFromGame(kSecondsToDecide + kSecondsOfThanks,
                            fmt::format("Store: {} for {}", product.id, product.priceText));
  co_await RealSeconds(kSecondsToDecide);
  auto& world = OutsideWorld::Get();
  auto payment = world.areServicesUp ? world.payment : Payment::Fails;
  std::string transaction;
  if (payment == Payment::Pays || payment == Payment::PaysLater)
    transaction = Record(product, developerPayload, payment == Payment::Pays);
  co_await sheet;
  isSelling = false;
  if (transaction.empty()) {
    listener->OnPurchaseFailed(product, payment == Payment::Cancels ? "UserCancelled" : "PaymentDeclined");
  } else {
    Deliver(transaction);
  }
}

std::string LocalStore::Record(const StoreProduct& product, const std::string& developerPayload,
                               bool isPaid) {
  double now = Time::DeviceUtc();
  Sale sale{.product = product.id,
            .transaction = "local-" + MakeUniqueId(),
            .developerPayload = developerPayload,
            .time = now};
  sale.paidTime = isPaid ? now : now + kSecondsUntilLatePayment;
  if (product.type == ProductType::Subscription) sale.endTime = sale.paidTime + kSubscriptionSeconds;
  till->sales.push_back(sale);
  till.Save();
  return sale.transaction;
}

Task<bool> LocalStore::RestorePurchases() {
  auto reached = co_await OutsideWorld::Get().Reach();
  if (reached) DeliverAll();
  co_return reached.has_value();
}

void LocalStore::DeliverAll() {
  for (auto& sale : std::vector(till->sales)) Deliver(sale.transaction);
}

void LocalStore::Deliver(const std::string& transaction) {
  auto sale = std::ranges::find(till->sales, transaction, &Sale::transaction);
  if (sale == till->sales.end()) return;
  auto product = std::ranges::find(products, sale->product, &StoreProduct::id);
  if (product == products.end()) return;  // a later version of the game may sell it again
  if (sale->isGranted && product->type != ProductType::NonConsumable) return;
  WriteReceipt(*product);
  StoreProduct delivered = *product;
  if (sale->paidTime > Time::DeviceUtc()) {
    opening.Start(AwaitPayment(*sale));
    listener->OnDeferredPurchaseReceive(delivered);
    listener->ProcessPurchase(delivered);
  } else if (listener->ProcessPurchase(delivered) == PurchaseResult::Complete) {
    EndSale(delivered);
  }
}

Routine<> LocalStore::AwaitPayment(Sale sale) {
  co_await Until([&] { return Time::DeviceUtc() >= sale.paidTime; });
  Deliver(sale.transaction);
}

// What is used up can be bought again. What is owned for ever is delivered again and again, as the game may
// have lost it since.
void LocalStore::EndSale(const StoreProduct& product) {
  auto sale = std::ranges::find(till->sales, product.transactionId, &Sale::transaction);
  if (product.type == ProductType::Consumable) {
    till->sales.erase(sale);
  } else if (std::exchange(sale->isGranted, true)) {
    return;
  }
  till.Save();
  WriteReceipt(*std::ranges::find(products, product.id, &StoreProduct::id));
  sold.Raise(product);
}

const LocalStore::Sale* LocalStore::FindSale(const std::string& product) const {
  auto sale = std::ranges::find(till->sales, product, &Sale::product);
  return sale == till->sales.end() ? nullptr : &*sale;
}

void LocalStore::WriteReceipt(StoreProduct& product) const {
  auto* sale = FindSale(product.id);
  product.transactionId = sale ? sale->transaction : "";
  product.receipt = sale ? MakeReceipt(product.id, sale->transaction, sale->developerPayload, sale->time,
                                       sale->paidTime <= Time::DeviceUtc(), till->key)
                         : "";
}

std::optional<StoreSubscription> LocalStore::FindSubscription(const std::string& id) const {
  auto* sale = FindSale(id);
  double now = Time::DeviceUtc();
  if (!sale || sale->endTime == 0 || sale->paidTime > now) return {};
  bool isOn = sale->endTime > now || OutsideWorld::Get().keepsSubscriptions;
  return StoreSubscription{
      .isSubscribed = isOn, .isExpired = !isOn, .purchaseTime = sale->time, .expireTime = sale->endTime};
}
