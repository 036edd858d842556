#include "shop/IAPXsollaController.h"

#include <algorithm>

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/device/Preferences.h"
#include "engine/tasks/Loop.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/player/UserServerId.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "server/ClientServerMessage.h"
#include "server/GetSaveCommand.h"
#include "server/GetXsollaTokenMessage.h"
#include "services/Attribution.h"
#include "shop/ShopController.h"

namespace {

constexpr const char* kPending = "PendingTransactionId";  // the order whose page is open
constexpr int kPageOfCatalogue = 500;
constexpr double kLongestPause = 60;  // seconds between two questions for an order

std::string SymbolOf(const std::string& currency) {
  static const std::map<std::string, std::string> symbols{{"CNY", "元"}, {"USD", "$"},  {"EUR", "€"},
                                                          {"KRW", "₩"},  {"BRL", "R$"}, {"RUB", "₽"}};
  auto symbol = symbols.find(currency);
  return symbol == symbols.end() ? currency : symbol->second;
}

const ShopSlotData* FindSlot(const std::string& storeId) {
  return ShopSlotDataStorage::Get().GetObjectByStoreId(storeId);
}

}  // namespace

bool IAPXsollaController::NeedUsexsolla() {
  return std::ranges::equal(GetSaveCommand::Country(), std::string_view("ru"), {},
                            [](char c) { return std::tolower(c); });
}

// What was ordered comes wherever the player is by then.
void IAPXsollaController::RestartWebPayment() {
  bool hasOrders = !PlayerUserStorage::Get().GetXsollaPurchases().empty();
  if (NeedUsexsolla() || hasOrders) ComeBack().Forget();
}

Task<> IAPXsollaController::ComeBack() {
  co_await Init();
  co_await CheckProblemTransactions();
}

Task<> IAPXsollaController::Init() {
  Log::Info("IAPXsollaController::Init product for load");
  auto answer = co_await GetXsollaTokenMessage::SendRequest(UserServerId());
  if (!answer) co_return;
  WebPayment::Get().SetToken(answer->token);
  // Known to the backend, though perhaps no longer to this device.
  auto& orders = PlayerUserStorage::Get();
  auto orderId = ParseNumber(answer->unfinishedPurchase.orderId);
  if (answer->unfinishedPurchase.shopSlotId > 0 && orderId &&
      !Contains(orders.GetXsollaPurchases(), int(*orderId)))
    orders.AddXsollaPurchase(int(*orderId));
  LoadCatalogue().Forget();
  co_await CheckTransaction();
}

Task<> IAPXsollaController::LoadCatalogue() {
  for (int offset = 0;;) {
    auto items = co_await WebPayment::Get().GetItems(kPageOfCatalogue, offset);
    if (!items || items->empty()) co_return;
    for (auto& item : *items) catalogue[item.sku] = item;
    offset += int(items->size());
  }
}

void IAPXsollaController::InitiatePurchase(const std::string& storeId) {
  if (!Inited()) {
    Log::Error("IAPXsollaController::Purchase > can't purchase {} (store is not initialized)", storeId);
  } else if (!isProcessing && !Preferences::Get().Has(kPending)) {
    Order(storeId).Forget();
  }
}

Task<> IAPXsollaController::Order(std::string storeId) {
  auto* slot = FindSlot(storeId);
  if (!slot) co_return;
  isProcessing = true;
  auto order = co_await FindOrMakeOrder(*slot);
  if (order && !DBHelper::WaitForDisk()) order = std::unexpected("the game couldn't remember it");
  if (order) {
    Preferences::Get().SetInt(kPending, order->id);
    if (!order->page.empty()) co_await WebPayment::Get().ShowPage(order->page);
  } else {
    Log::Warning("IAPXsollaController: no order for {}: {}", storeId, order.error());
  }
  isProcessing = false;
  co_await CheckTransaction();
}

// What is sold once mustn't be paid for twice. So its first order goes on: on its page, or without one where
// it is paid and only the goods are still to come.
Task<Outcome<WebOrder>> IAPXsollaController::FindOrMakeOrder(const ShopSlotData& slot) {
  auto& shop = WebPayment::Get();
  auto& orders = PlayerUserStorage::Get();
  for (int orderId : slot.purchaseLimit > 0 ? orders.GetXsollaPurchases() : std::vector<int>()) {
    auto known = co_await shop.GetOrderStatus(orderId);
    if (!known) co_return std::unexpected(known.error());
    bool isOpen = !known->page.empty() || known->status == "paid" || known->status == "done";
    if (isOpen && Contains(known->items, &slot, FindSlot)) co_return WebOrder{orderId, known->page};
  }
  auto order =
      co_await shop.CreateOrder(PlatformStoreId(slot.StoreId()),
                                {{"shopSlotId", slot.id}, {"appsFlyerId", Attribution::Get().DeviceId()}},
                                {{"x-shopSlotId", std::to_string(slot.id)}});
  if (order) orders.AddXsollaPurchase(order->id);
  co_return order;
}

Task<> IAPXsollaController::CheckTransaction() {
  auto& preferences = Preferences::Get();
  if (isProcessing) co_return;  // the page is still open
  int orderId = preferences.GetInt(kPending, -1);
  preferences.Remove(kPending);
  preferences.Save();
  if (orderId != -1 && !co_await CheckOrder(orderId, false)) CheckProblemTransactions().Forget();
}

Task<> IAPXsollaController::CheckProblemTransactions() {
  hasToCheck = true;
  if (std::exchange(isChecking, true)) co_return;
  for (ResendPauses pauses(kLongestPause); std::exchange(hasToCheck, false);) {
    co_await Until(ShopController::CanGrant);
    bool isAllGiven = true;
    for (int orderId : std::vector(PlayerUserStorage::Get().GetXsollaPurchases())) {
      if (orderId == Preferences::Get().GetInt(kPending, -1)) continue;
      if (!co_await CheckOrder(orderId, true)) isAllGiven = false;
    }
    if (isAllGiven) continue;
    hasToCheck = true;
    co_await pauses.Next();
  }
  isChecking = false;
}

Task<bool> IAPXsollaController::CheckOrder(int orderId, bool isLate) {
  auto order = co_await WebPayment::Get().GetOrderStatus(orderId);
  for (ResendPauses pauses(kLongestPause); !order;
       order = co_await WebPayment::Get().GetOrderStatus(orderId)) {
    Log::Error("CheckTransactionStatus error: {}", order.error());
    co_await pauses.Next();
  }
  if (order->status != "done") co_return true;
  for (auto& sku : order->items) {
    auto* slot = FindSlot(sku);
    if (!slot) Log::Error("Order {} waits: no slot sells {}", orderId, sku);
    if (!slot || !ShopController::CanBeGranted(*slot)) co_return true;
  }
  bool isGranted = ShopController::Get().GrantPurchase(fmt::format("web-{}", orderId), [&] {
    for (auto& sku : order->items) {
      auto* slot = FindSlot(sku);
      ShopController::Get().IssueReward(*slot);
      auto* item = Find(sku);
      std::string amount = item ? item->amount : "", currency = item ? item->currency : "";
      StatHelper::SendShopPurchase(slot->id, slot->StoreId(), 0, "xsolla", amount, currency);
      if (isLate)
        StatHelper::SendXsollaAFPurchase(ParseNumber(amount).value_or(0), currency, std::to_string(orderId));
    }
  });
  if (isGranted) PlayerUserStorage::Get().RemoveXsollaPurchase(orderId);
  co_return isGranted;
}

const WebItem* IAPXsollaController::Find(const std::string& sku) const {
  auto item = catalogue.find(sku);
  return item == catalogue.end() ? nullptr : &item->second;
}

std::string IAPXsollaController::GetLocalPrice(const std::string& storeId) const {
  auto* item = Find(storeId);
  if (!item) return "";
  return Replace(Replace(item->amount + SymbolOf(item->currency), ",00", ""), ".00", "");
}
float IAPXsollaController::GetLocalPriceFloat(const std::string& storeId) const {
  auto* item = Find(storeId);
  return item ? float(ParseNumber(item->amount).value_or(0)) : 0;
}
std::string IAPXsollaController::GetFakePrice(const std::string& storeId) const {
  auto* slot = FindSlot(storeId);
  return slot ? GetLocalPrice(slot->fakeStoreId) : "";
}
float IAPXsollaController::GetFakePriceFloat(const std::string& storeId) const {
  auto* slot = FindSlot(storeId);
  return slot ? GetLocalPriceFloat(slot->fakeStoreId) : 0;
}
