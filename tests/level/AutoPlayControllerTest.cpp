#include <doctest/doctest.h>

#include "level/AutoPlayController.h"
#include "level/TestRestaurant.h"

TEST_CASE("a level that plays itself buys what the money allows, and ends when all is complete") {
  TestRestaurant restaurant(1, false);
  auto& benches = restaurant.manager->benches;
  auto& autoPlay = AutoPlayController::Get();
  autoPlay.StartAutoPlay();
  double price = benches[0]->InstallPrice();
  LevelHelper::Get().AddMoney(price - 1);
  CHECK_FALSE(benches[0]->isOpened());
  LevelHelper::Get().AddMoney(1000);
  CHECK(benches[0]->Lvl() > 1);
  CHECK(benches[0]->countOfOpenedTables() > 0);
  CHECK_FALSE(benches[0]->CanUpgrade());
  CHECK(restaurant.home.Logged(", " + std::to_string(benches[0]->Lvl()) + ", 0, 0"));

  LevelHelper::Get().AddMoney(1e60);
  for (auto& bench : benches) CHECK(bench->Lvl() == LevelHelper::Get().GetMaxBenchLevel());
  CHECK_FALSE(autoPlay.IsAutoPlayActive());
}
