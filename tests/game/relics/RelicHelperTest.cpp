#include "game/GiveRows.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/relics/RelicUserStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/skins/SkinHelper.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"

using namespace RelicHelper;

namespace {

struct Relics {
  TestHome home;
  Relics() {
    Give<FeaturesDisablingStorage>(R"([{"id":0}])");
    Give<RelicStorage>(
        R"([{"id":1,"type":0,"sort":1,"unlockPrice":50,"upgradePrice":20,"risingUpgradePrice":10,
                            "maxLvl":3,"baseValue":5,"addValue":0.5},
                           {"id":2,"type":4,"sort":2,"unlockPrice":60,"maxLvl":9,"baseValue":1.5,"addValue":0.25},
                           {"id":3,"type":5,"sort":3,"maxLvl":9,"baseValue":1800,"addValue":1800}])");
    PlayerUserStorage::Get().InitItems();
    RelicUserStorage::Get().InitItems();
  }
  RelicData& operator[](int id) { return *RelicStorage::Get().RowToChange(id); }
};

}  // namespace

TEST_CASE("relics are bought one after the other and grow dearer with each level") {
  Relics relics;
  CHECK(GetCurrentRelicPrice(relics[1]) == 50);
  CHECK(GetCurrentRelicPrice(relics[2]) == -1);
  CHECK_FALSE(CanUpgrade(relics[2]));
  Upgrade(relics[1]);
  CHECK(GetCurrentRelicPrice(relics[1]) == 30);
  CHECK(GetCurrentRelicPrice(relics[2]) == 60);
  Upgrade(relics[1]);
  CHECK(GetCurrentRelicPrice(relics[1]) == 40);
  CHECK(CanUpgrade(relics[1]));
  Upgrade(relics[1]);
  CHECK_FALSE(CanUpgrade(relics[1]));

  CHECK(GetCurrentRelicPrice(relics[3]) == -1);
  PlayerUserStorage::Get().SetRelicsAreAlternative();
  CHECK(GetCurrentRelicPrice(relics[3]) == 0);
}

TEST_CASE("a relic shows what it does, and what its next level will do") {
  Relics relics;
  struct Row {
    int id, level;
    double value;
    const char *text, *withNext;
  };
  for (auto [id, level, value, text, withNext] : {Row{1, 0, -1, "0%", "<color=#467B32>5%</color>"},
                                                  {1, 2, 5.5, "5.5%", "5.5% > <color=#467B32>6%</color>"},
                                                  {1, 3, 6, "6%", "<color=#467B32>6%</color>"},
                                                  {2, 0, -1, "0%", "<color=#467B32>50%</color>"},
                                                  {2, 3, 2, "100%", "100% > <color=#467B32>125%</color>"},
                                                  {3, 1, 1800, "30m", "30m > <color=#467B32>1h </color>"}}) {
    CAPTURE(id);
    CAPTURE(level);
    RelicUserStorage::Get().GetDataOrCreateNew(id, true)->Lvl = level;
    CHECK(GetValue(relics[id].type) == value);
    CHECK(GetRelicValueText(relics[id]) == text);
    CHECK(GetRelicValueTextWithNextLevel(relics[id]) == withNext);
  }
}

TEST_CASE("claimed uniforms add revenue, but not in events") {
  TestHome home;
  Give<StaffSkinsStorage>(R"([{"id":1,"bonus":3},{"id":2,"bonus":5},{"id":3,"bonus":9}])");
  Give<FeaturesDisablingStorage>(R"([{"id":0,"skinsEnabled":true}])");
  StaffSkinsUserStorage::Get().GetData().claimedSkins = {1, 2, 77};
  CHECK(SkinHelper::GetSkinsBonus() == 8);
  LevelIsInEventState::Set(true);
  CHECK(SkinHelper::GetSkinsBonus() == 0);
}
