#include <doctest/doctest.h>

#include "TestHome.h"
#include "engine/base/Time.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "services/Services.h"
#include "services/local/OutsideWorld.h"

using Payment = OutsideWorld::Payment;

namespace {

template <class T>
T Wait(Task<T> task) {
  while (!task.IsOver()) Loop::Frame(0.1);
  return task.Result();
}

WebOrder OrderGems() {
  WebPayment::Get().SetToken("token");
  auto order = Wait(WebPayment::Get().CreateOrder("gems_50", {{"shopSlotId", 1}}, {{"x-shopSlotId", "1"}}));
  REQUIRE(order);
  return *order;
}

std::string StatusOf(const WebOrder& order) {
  return Wait(WebPayment::Get().GetOrderStatus(order.id))->status;
}

}  // namespace

TEST_CASE("the web shop sells the same goods in another currency") {
  TestHome home;
  auto& shop = WebPayment::Get();
  CHECK_FALSE(Wait(shop.GetItems(500, 0)));  // without a token
  shop.SetToken("token");
  auto all = Wait(shop.GetItems(500, 0));
  REQUIRE(all);
  CHECK(all->size() > 20);
  CHECK(Wait(shop.GetItems(5, 3))->front().sku == (*all)[3].sku);
  CHECK(Wait(shop.GetItems(500, int(all->size())))->empty());
  CHECK(all->front().currency == "RUB");
}

TEST_CASE("the payment page tells when it opens and closes, and the order what the player did") {
  struct Case {
    Payment payment;
    const char* status;
  };
  for (auto [payment, status] : {Case{Payment::Pays, "done"}, Case{Payment::PaysLater, "paid"},
                                 Case{Payment::Cancels, "new"}, Case{Payment::Fails, "canceled"}}) {
    TestHome home;
    OutsideWorld::Get().payment = payment;
    auto order = OrderGems();
    std::string heard;
    auto opened = WebPayment::Get().pageOpened.Subscribe([&] { heard += "opened "; });
    auto closed = WebPayment::Get().pageClosed.Subscribe([&] { heard += "closed "; });
    auto page = WebPayment::Get().ShowPage(order.page);
    CHECK(heard == "opened ");
    CHECK_FALSE(Application::Get().HasFocus());
    Wait(page);
    CHECK(heard == "opened closed ");
    CHECK(Application::Get().HasFocus());
    CHECK(StatusOf(order) == status);
  }
}

TEST_CASE("a web order outlives the game and is done when its money has come") {
  TestHome home;
  Time::DriveByHand(1'800'000'000);
  OutsideWorld::Get().payment = Payment::PaysLater;
  auto order = OrderGems();
  WebPayment::Get().ShowPage(order.page).Forget();
  for (int i = 0; i < 22; ++i) Loop::Frame(0.1);  // killed on the page, after the order to the bank
  home.Restart();
  Time::DriveByHand(1'800'000'010);
  auto next = OrderGems();
  CHECK(next.id != order.id);
  CHECK(StatusOf(order) == "paid");
  Time::DriveByHand(1'800'000'100);
  CHECK(StatusOf(order) == "done");
}
