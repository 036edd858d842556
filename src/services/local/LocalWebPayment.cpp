#include "services/local/LocalWebPayment.h"

#include <algorithm>
#include <cmath>
#include <random>

#include <fmt/core.h>

#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/device/AwayFromGame.h"
#include "engine/tasks/Loop.h"
#include "services/local/OutsideWorld.h"
#include "services/local/PriceList.h"

namespace {

constexpr double kSecondsToDecide = 2, kSecondsOfThanks = 1;
constexpr double kSecondsUntilLatePayment = 60;
constexpr double kRoublesForDollar = 90;
constexpr const char* kHost = "https://pay.example/";

// Also orders from the player's other devices are known to the game by their number alone.
int MakeOrderId() { return int(std::random_device()() >> 1); }

double InRoubles(double dollars) { return std::round(dollars * kRoublesForDollar); }

template <class T>
std::vector<T> PageOf(const std::vector<T>& all, int limit, int offset) {
  auto begin = std::clamp<size_t>(size_t(offset), 0, all.size());
  auto end = std::min(all.size(), begin + size_t(limit));
  return {all.begin() + std::ptrdiff_t(begin), all.begin() + std::ptrdiff_t(end)};
}

}  // namespace

Task<Outcome<>> LocalWebPayment::Ask() const {
  auto reached = co_await OutsideWorld::Get().Reach();
  if (reached && !HasToken()) co_return std::unexpected("there is no token");
  co_return reached;
}

Task<Outcome<std::vector<WebItem>>> LocalWebPayment::GetItems(int limit, int offset) {
  if (auto answer = co_await Ask(); !answer) co_return std::unexpected(answer.error());
  std::vector<WebItem> items;
  for (auto& [id, entry] : PriceList::Get().entries) {
    if (entry.type == ProductType::Subscription) continue;
    items.push_back(
        {.sku = id, .amount = fmt::format("{:.2f}", InRoubles(entry.dollars)), .currency = "RUB"});
  }
  co_return PageOf(items, limit, offset);
}

Task<Outcome<WebOrder>> LocalWebPayment::CreateOrder(std::string sku, NamedValues parameters,
                                                     NamedValues headers) {
  if (auto answer = co_await Ask(); !answer) co_return std::unexpected(answer.error());
  if (!PriceList::Get().entries.contains(sku)) co_return std::unexpected(sku + " is not sold");
  Order order{.id = MakeOrderId(), .sku = sku};
  order.page = fmt::format("{}order-{}", kHost, order.id);
  for (auto* values : {&parameters, &headers}) {
    for (auto& [name, value] : *values)
      std::visit([&](auto& plain) { order.details[name] = fmt::format("{}", plain); }, value);
  }
  books->orders.push_back(order);
  books.Save();
  co_return WebOrder{order.id, order.page};
}

// As in the store, the money is taken before the page closes.
Task<> LocalWebPayment::ShowPage(std::string page) {
  auto away = AwayFromGame(kSecondsToDecide + kSecondsOfThanks, page);
  pageOpened.Raise();
  co_await RealSeconds(kSecondsToDecide);
  Pay(page);
  co_await away;
  pageClosed.Raise();
}

void LocalWebPayment::Pay(const std::string& page) {
  using Payment = OutsideWorld::Payment;
  auto payment = OutsideWorld::Get().payment;
  if (payment == Payment::Cancels) return;
  auto order = std::ranges::find(books->orders, page, &Order::page);
  if (order == books->orders.end()) return;
  if (payment == Payment::Fails) {
    order->status = "canceled";
  } else {
    order->status = "paid";
    order->doneTime = Time::DeviceUtc() + (payment == Payment::PaysLater ? kSecondsUntilLatePayment : 0);
  }
  books.Save();
}

Task<Outcome<WebOrderStatus>> LocalWebPayment::GetOrderStatus(int orderId) {
  if (auto answer = co_await Ask(); !answer) co_return std::unexpected(answer.error());
  auto order = std::ranges::find(books->orders, orderId, &Order::id);
  if (order == books->orders.end()) co_return WebOrderStatus{.status = "unknown"};
  bool isDone = order->status == "paid" && Time::DeviceUtc() >= order->doneTime;
  co_return WebOrderStatus{.status = isDone ? "done" : order->status,
                           .items = {order->sku},
                           .page = order->status == "new" ? order->page : ""};
}
