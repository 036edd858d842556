// Bubbles over a restaurant at work.
#include <doctest/doctest.h>

#include "TestBackend.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "hud/HUD.h"
#include "hud/bubbles/BenchIconBubble.h"
#include "hud/bubbles/ClientBubble.h"
#include "hud/bubbles/InvestorBubble.h"
#include "hud/bubbles/PriceBubble.h"
#include "hud/bubbles/SleepBubble.h"
#include "hud/bubbles/WorkerEmploymentBubble.h"
#include "level/LevelNews.h"
#include "level/TestRestaurant.h"
#include "level/people/Customer.h"
#include "level/people/PlayerWorker.h"
#include "level/tables/Table.h"
#include "level/tables/Tips.h"
#include "level/visitors/InvestorSpawner.h"

namespace {

struct Bubbles : TestRestaurant {
  Bubbles() : TestRestaurant(1, false) {
    HUD::CreateHudAsync().Forget();
    REQUIRE(WaitFor([] { return HUD::Get() != nullptr; }));
    LevelNews::Get().levelOpened.Raise(*manager);
    Wait(0.1);
  }
  template <class T>
  std::vector<T*> All() {
    std::vector<T*> all;
    ScreenRoot::Get().CollectBelow(all);
    return all;
  }
  template <class T>
  T& The() {
    auto all = All<T>();
    REQUIRE(all.size() == 1);
    return *all[0];
  }
  SceneObject& object = Scene::Get().Root().AddChild("thing");
};

}  // namespace

TEST_CASE("an order hangs over its guest until the last dish has come") {
  Bubbles bubbles;
  auto& guest = bubbles.object.Add<Customer>();
  guest.TakeOrder({.bench = bubbles.manager->benches[0], .customer = &guest, .count = 2});
  auto& order = bubbles.The<ClientBubble>();
  CHECK(order.count->GetText() == "2");
  CHECK_FALSE(ElementOf(order).FindTouched(CentreOf(ElementOf(order))));  // what lies behind can be tapped
  for (int left : {1, 0}) {
    guest.myOrder->count = left;
    LevelNews::Get().dishSold.Raise({.customer = &guest});
    bubbles.Wait(0.1);
    CHECK(bubbles.All<ClientBubble>().size() == size_t(left));
  }
  guest.TakeOrder({.bench = bubbles.manager->benches[0], .customer = &guest, .count = 2});
  bubbles.object.Destroy();
  bubbles.Wait(0.1);
  CHECK(bubbles.All<ClientBubble>().empty());
}

TEST_CASE("money hangs over a dish until it is sold, and under tips") {
  Bubbles bubbles;
  Order order{.price = 1500, .dish = &bubbles.object};
  LevelNews::Get().dishCooked.Raise(order);
  auto& price = bubbles.The<PriceBubble>();
  CHECK(price.text->GetText() == "1.5a");
  bubbles.object.SetActive(false);
  bubbles.Wait(0.1);
  CHECK(ElementOf(price).alpha == 0);
  bubbles.object.SetActive(true);
  bubbles.Wait(0.1);
  CHECK(ElementOf(price).alpha == 1);
  LevelNews::Get().dishSold.Raise(order);
  bubbles.Wait(0.1);
  CHECK(bubbles.All<PriceBubble>().empty());

  auto& table = *bubbles.manager->tables[0];
  for (int i = 0; i < 2; ++i) table.MakeTips();
  CHECK(bubbles.The<PriceBubble>().text->GetText() == "62");
  table.GetTips()->TakeTips();
  bubbles.Wait(0.1);
  CHECK(bubbles.All<PriceBubble>().empty());
}

TEST_CASE("a clock runs over who works, and dreams rise over who rests") {
  Bubbles bubbles;
  auto& worker = *bubbles.manager->GetPlayer();
  LevelNews::Get().workerBusy.Raise(worker, 2);
  bubbles.Wait(1);
  CHECK(bubbles.The<WorkerEmploymentBubble>().progress->fill == doctest::Approx(0.5).epsilon(0.06));
  bubbles.Wait(1.1);
  CHECK(bubbles.All<WorkerEmploymentBubble>().empty());
  for (bool sleeps : {true, false}) {
    LevelNews::Get().workerAsleep.Raise(worker, sleeps);
    bubbles.Wait(0.1);
    CHECK(bubbles.All<SleepBubble>().size() == size_t(sleeps));
  }
}

TEST_CASE("a bench's sign shows what can be paid") {
  Bubbles bubbles;
  CHECK(bubbles.All<BenchIconBubble>().size() == bubbles.manager->benches.size());
  auto& sign = *bubbles.All<BenchIconBubble>().back();
  auto look = [&] {
    bubbles.Wait(0.1);
    std::string shown;
    for (auto& part : {sign.pin, sign.backOpened, sign.backNotOpened}) shown += part->IsActive() ? '1' : '0';
    return shown;
  };
  auto& bench = *bubbles.manager->benches[0];
  CHECK(look() == "001");
  LevelHelper::Get().AddMoney(bench.InstallPrice());
  CHECK(look() == "101");
  bench.Install();
  CHECK(look() == "010");
}

TEST_CASE("an investor's offer hangs over him while he waits") {
  Bubbles bubbles;
  auto& investors = *InvestorSpawner::Get();
  investors.SpawnInvestorImmediately();
  for (int i = 0; i < 200 && !investors.Offer(); ++i) bubbles.Wait(0.1);
  bubbles.Wait(0.5);
  auto& element = ElementOf(bubbles.The<InvestorBubble>());
  auto* investor = Scene::Get().Root().FindBelow<Investor>();
  Vector2 there = ScreenRoot::Get().PointOver(investor->Owner().WorldPosition());
  Vector2 shown = element.ToCanvas(element.Size() * 0.5f);
  CHECK(shown.x == doctest::Approx(there.x).epsilon(0.02));
  CHECK(shown.y < there.y - 200);
  investors.WindowClosed(false);
  bubbles.Wait(0.2);
  CHECK(bubbles.All<InvestorBubble>().empty());
}

TEST_CASE("the prices of cooks who wait side by side stand above one another") {
  Bubbles bubbles;
  auto& other = Scene::Get().Root().AddChild("another thing");
  other.SetPosition({0.2f, 0, 0});
  for (auto* dish : {&bubbles.object, &other}) PriceBubble::Show({.price = 1234, .dish = dish});
  bubbles.Wait(0.1);
  auto prices = bubbles.All<PriceBubble>();
  REQUIRE(prices.size() == 2);
  auto &below = ElementOf(*prices[0]), &above = ElementOf(*prices[1]);
  CHECK(above.Place().y + above.Size().y <= below.Place().y);
  other.SetPosition({20, 0, 0});
  bubbles.Wait(0.1);
  CHECK(above.Place().y == below.Place().y);
}
