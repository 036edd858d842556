#include <doctest/doctest.h>

#include "game/GiveRows.h"
#include "game/PlayEvent.h"
#include "game/base/SettingsStorage.h"
#include "game/benches/LevelBenches.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicStorage.h"
#include "game/relics/RelicUserStorage.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "shop/AfkController.h"

TEST_CASE("the time away pays a share of what the benches earn, with everything that betters it") {
  struct Benches : LevelBenches {
    double GetTotalSumPerSecond(EBenchRevenueConditionType) override { return 10; }
  };
  TestHome home;
  Benches benches;
  Give<SettingsStorage>(R"([{"id":0,"afkShareOfTotal":0.5,"DefaultAFKTime":7200}])");
  Give<FeaturesDisablingStorage>(R"([{"id":0,"skinsEnabled":true}])");
  Give<StaffSkinsStorage>(R"([{"id":3,"bonus":15}])");
  Give<RelicStorage>(R"([{"id":1,"type":5,"baseValue":1800.9},{"id":2,"type":3,"baseValue":1.5}])");
  StaffSkinsUserStorage::Get().InitItems();
  StaffSkinsUserStorage::Get().GetData().ClaimSkin(3, "gift", "0");
  CHECK(AfkController::GetRevenue(3600) == 20'700);
  CHECK(AfkController::CalculateMaxAfkTime() == 7200);

  for (int relic : {1, 2}) RelicUserStorage::Get().GetDataOrCreateNew(relic, true)->Lvl = 1;
  CHECK(AfkController::GetRevenue(3600) == 31'050);
  CHECK(AfkController::CalculateMaxAfkTime() == 9000);
  PlayerUserStorage::Get().MakeX2Revenue();
  CHECK(AfkController::GetRevenue(3600) == 62'100);
  PlayEvent(EEventType::Progress);
  CHECK(AfkController::GetRevenue(3600) == 27'000);
}
