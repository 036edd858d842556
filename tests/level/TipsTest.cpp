#include <doctest/doctest.h>

#include "engine/input/Touchable.h"
#include "game/PlayEvent.h"
#include "game/money/PlayerHelper.h"
#include "level/LevelNews.h"
#include "level/TestRestaurant.h"
#include "level/tables/Table.h"
#include "level/tables/Tips.h"

namespace {

struct Tipped : TestRestaurant, Subscriber {
  Tipped() : TestRestaurant(1, false) {
    PlayerHelper::Get().Init();
    LevelNews::Get().tipsTaken.Subscribe(this, [this](Tips& tips) { taken.push_back(tips.MyCurrency()); });
  }
  Table& table() { return *manager->tables[0]; }
  std::vector<Currency> taken;
};

}  // namespace

TEST_CASE("tips come by chance, or when they are asked for") {
  Tipped restaurant;
  auto tip = [&](int drawn) {
    RandomHelper::Script({drawn});
    restaurant.manager->TryMakeTips(restaurant.table());
    return restaurant.table().GetTips() != nullptr;
  };
  CHECK_FALSE(tip(1));
  restaurant.manager->MakeTipsForce();
  CHECK(tip(100));
  restaurant.table().GetTips()->TakeTips();
  CHECK_FALSE(tip(100));
}

TEST_CASE("tips grow on the table and are paid once, at a tap") {
  Tipped restaurant;
  for (int i = 0; i < 3; ++i) restaurant.table().MakeTips();
  auto& tips = *restaurant.table().GetTips();
  CHECK(tips.MyCurrency() == 3 * 31);
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get() == 0);
  for (int i = 0; i < 2; ++i) Touchable::Of(tips.Owner()).clicked.Raise({});
  CHECK(restaurant.taken.size() == 1);
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get() == 3 * 31);
  restaurant.table().MakeTips();
  REQUIRE(restaurant.table().GetTips());
  CHECK(restaurant.table().GetTips()->MyCurrency() == 31);
}

TEST_CASE("guests of a story event leave its tokens") {
  Tipped restaurant;
  PlayEvent(EEventType::StoryMode);
  auto& city = *CityStorage::Get().RowToChange(900);
  city.minTips = city.maxTips = 4;
  restaurant.table().MakeTips();
  restaurant.table().GetTips()->TakeTips();
  CHECK(PlayerHelper::Get().EventTokensProperty().Get().count == 4);
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get() == 0);
}
