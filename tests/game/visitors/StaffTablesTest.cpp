#include <doctest/doctest.h>

#include "game/GiveRows.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/skins/LevelStaff.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "game/visitors/InvestorDataStorage.h"
#include "game/visitors/InvestorUserStorage.h"

namespace {

struct Wardrobe : LevelStaff, RunningLevel {
  Wardrobe() { StaffSkinsUserStorage::Get().GetData().unlockedSkins = {1, 2}; }
  void ApplySkins() override { ++dressed; }
  LevelData* Data() override { return &level; }

  int dressed = 0;
  LevelData level;
};

}  // namespace

TEST_CASE("the workers change clothes when another uniform was chosen") {
  Run run;
  Wardrobe wardrobe;
  auto& skins = Give<StaffSkinsStorage>(R"([{"id":1,"chiefSkin":"cook-1","waiterSkin":"waiter-1"},
      {"id":2,"chiefSkin":"cook-2","waiterSkin":"waiter-2",
      "receivingInfo":{"type":1}}])");
  skins.LastEquipId = 1;
  auto choose = [&](int id) {
    StaffSkinsUserStorage::Get().GetData().equippedId = id;
    skins.WindowClosed();
    return wardrobe.dressed;
  };
  Give<FeaturesDisablingStorage>(R"([{"id":0}])");
  CHECK(choose(2) == 0);
  CHECK(skins.GetWornModel(true) == "");
  Give<FeaturesDisablingStorage>(R"([{"id":0,"skinsEnabled":true}])");
  CHECK(choose(1) == 0);
  CHECK(skins.GetWornModel(true) == "");
  CHECK(choose(2) == 1);
  CHECK(choose(2) == 1);
  CHECK(skins.GetWornModel(true) == "waiter-2");
  CHECK(skins.GetWornModel(false) == "cook-2");
  LevelIsInEventState::Set(true);
  CHECK(skins.GetWornModel(true) == "");
}

TEST_CASE("uniforms stand in the order of their ids, the player's own ones first") {
  Run run;
  Wardrobe wardrobe;
  auto& skins = Give<StaffSkinsStorage>(R"([{"id":4},{"id":1},{"id":3},{"id":2}])");
  std::vector<const StaffSkinData*> list;
  for (auto& skin : skins.All()) list.push_back(&skin);
  std::ranges::sort(list, [](auto* left, auto* right) { return left->CompareTo(right) < 0; });
  for (int i : {0, 1, 2, 3}) CHECK(list[size_t(i)]->id == i + 1);
  CHECK(list[0]->CompareTo(nullptr) == 1);

  CHECK(StaffSkinsStorage::GetDefaultSkinForLevel()->id == 1);
  wardrobe.level.workersDefaultSkinId = 3;
  CHECK(StaffSkinsStorage::GetDefaultSkinForLevel()->id == 3);
}

TEST_CASE(
    "the investor waits longer when an advertisement was watched, and is remembered until the game ends") {
  Run run;
  auto& investors = InvestorDataStorage::Get();
  CHECK(investors.GetCoolDown(true) == 0);
  Give<InvestorDataStorage>(R"([{"id":0,"adWatchedCoolDown":9,"adNotWatchedCoolDown":6}])");
  CHECK(investors.GetCoolDown(true) == 9);
  CHECK(investors.GetCoolDown(false) == 6);

  auto& records = InvestorUserStorage::Get();
  CHECK(records.GetDataOrCreateNew(0, false) == nullptr);
  records.GetDataOrCreateNew(0, true)->isInMainLevel = true;
  CHECK(records.GetDataOrCreateNew(0, true)->isInMainLevel);
}
