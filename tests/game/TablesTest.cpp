#include <doctest/doctest.h>

#include "TestHome.h"
#include "game/player/FeaturesDisablingStorage.h"

TEST_CASE("a game table is read from its document, and remote rows take their places") {
  TestHome home;
  auto& features = FeaturesDisablingStorage::Get();
  features.InitItems();
  CHECK(features.IsInited());
  FeaturesDisablingData row;
  row.threeDaysRewards = true;
  features.UpdateItemByRemoteConfig(row);
  CHECK(features.IsThreeDaysEnabled());
  CHECK_FALSE(features.IsTicketsAvailable());
  CHECK_THROWS_AS(features.InitItems(), std::invalid_argument);  // every id is there already
}
