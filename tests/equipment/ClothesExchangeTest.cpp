#include "equipment/clothes/AutoMergeController.h"
#include "equipment/clothes/ClothesExchange.h"
#include "game/GameTables.h"
#include "game/GiveRows.h"
#include "game/PlayEvent.h"
#include "game/PlayerRecords.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"

using namespace WearController;

namespace {

constexpr int kCap = 1, kHat = 3, kCoat = 7;

// Five levels in each grade: 5, 15, 25 and 35 gems, or 15, 20, 25 and 30 of experience.
struct Wardrobe {
  TestHome home;
  EquipmentUserStorage& clothes = EquipmentUserStorage::Get();

  explicit Wardrobe(bool hasExperience) {
    Load();
    for (int grade = 1; grade <= 11; ++grade) {
      Give<EquipmentGradeStorage>(fmt::format(
          R"([{{"id":{},"maxLvl":5,"baseRevenueUpgrade":{},"additionalRevenueUpgrade":1,"baseUpgradePrice":5,
               "additionalUpgradePrice":10,"fastUpgradeToNextGradePrice":30,"xpForUpgrade":10,"xpForUpgradeStep":5}}])",
          grade, grade * 10));
    }
    Give<FeaturesDisablingStorage>(fmt::format(R"([{{"id":0,"itemsXpSystemEnabled":{}}}])", hasExperience));
  }
  void Load() {
    InitDeployStorages();
    InitUserStorages();
    PlayerHelper::Get().Init();
  }
  Item& Add(int id, int grade = 1, int lvl = 1, int xp = 0) {
    auto& item = clothes.AddEquipment(id, grade, lvl);
    item.xp = xp;
    return item;
  }
  std::string Owned() {  // grades and levels, the best first
    std::string text;
    for (auto* item : GetItems()) text += fmt::format("{}/{}+{} ", item->grade, item->lvl, item->xp);
    return text;
  }
  static double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }
};

}  // namespace

TEST_CASE("what is put on takes the place of what was worn there, also in the records") {
  Wardrobe player(true);
  auto &cap = player.Add(kCap), &hat = player.Add(kHat), &coat = player.Add(kCoat);
  ChangeSlotEquipStateState(coat);
  ChangeSlotEquipStateState(hat);
  ChangeSlotEquipStateState(cap);
  CHECK(EquipmentHelper::GetWornRevenue() == 20);
  ChangeSlotEquipStateState(coat);
  CHECK(GetEquipped(2) == nullptr);

  player.home.Restart();
  player.Load();
  auto worn = EquipmentUserStorage::Get().GetEquippedSlots();
  REQUIRE(worn.size() == 1);
  CHECK(worn[0]->id == kCap);
}

TEST_CASE("clothes are listed by grade, then by level") {
  Wardrobe player(true);
  player.Add(kCap, 3, 5);
  player.Add(kCap, 5, 1);
  player.Add(kHat, 5, 2);
  CHECK(player.Owned() == "5/2+0 5/1+0 3/5+0 ");
}

TEST_CASE("levels that were bought are paid back when they are lost") {
  Wardrobe player(false);
  auto& hat = player.Add(kHat, 2);
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 50, "test");
  double before = player.Gems();
  REQUIRE(ClothesExchange::TryLvlUp(hat));
  REQUIRE(ClothesExchange::TryLvlUp(hat));
  CHECK(hat.lvl == 3);
  CHECK(player.Gems() == before - 20);
  CHECK_FALSE((player.Gems() < 25 && ClothesExchange::TryLvlUp(hat)));

  SUBCASE("by choice") {
    ClothesExchange::ResetLvl(hat);
    CHECK(player.Gems() == before);
  }
  SUBCASE("for a better grade") {
    REQUIRE(ClothesExchange::TryUpgradeToGrade(hat, 3));
    CHECK(hat.grade == 3);
    CHECK(player.Gems() == before - 30);
  }
  SUBCASE("by merging") {
    ClothesExchange::Merge({&hat, &player.Add(kHat, 2, 2), &player.Add(kHat, 2)});
    CHECK(player.Owned() == "3/1+0 ");
    CHECK(player.Gems() == before + 5);
  }
  SUBCASE("all at once, when experience takes their place") {
    constexpr int kOfEvents[] = {31, 32};  // also a hat and a coat
    for (int id : kOfEvents) player.Add(id, 1, 3);
    player.Add(kCoat, 1, 2);
    CHECK(ClothesExchange::RefundAllLevels() == 25);
    for (int id : kOfEvents) CHECK(player.clothes.GetData(id, 1, 3));
    CHECK(player.Gems() == before + 5);
    CHECK(ClothesExchange::RefundAllLevels() == 0);
  }
  CHECK(hat.lvl == 1);
}

TEST_CASE("a story event has clothes of its own, whose levels cost its tokens") {
  constexpr int kGoggles = 31;
  Wardrobe player(true);
  player.Add(kHat);
  auto& goggles = player.Add(kGoggles, 2);
  PlayEvent(EEventType::StoryMode);
  PlayerHelper::Get().AddMoney(CurrencyType::EventToken, 8, "test");
  CHECK(GetItems() == Clothes{&goggles});
  CHECK(ClothesExchange::TryLvlUp(goggles));
  CHECK_FALSE(ClothesExchange::TryLvlUp(goggles));
  CHECK(PlayerHelper::Get().EventTokensProperty().Get().count == 3);
  ClothesExchange::ResetLvl(goggles);
  CHECK(PlayerHelper::Get().EventTokensProperty().Get().count == 8);
}

TEST_CASE("merged clothes keep their experience and cost no gems") {
  Wardrobe player(true);
  double before = player.Gems();
  auto& hat = player.Add(kHat, 1, 2, 1);  // 15 + 1
  hat.equiped = true;
  ClothesExchange::Merge({&hat, &player.Add(kHat, 1, 1, 4), &player.Add(kHat, 1, 1, 0)});
  CHECK(player.Owned() == "2/2+5 ");
  CHECK_FALSE(hat.equiped);
  CHECK(player.Gems() == before);
}

TEST_CASE("clothes are fed to another one for the same place") {
  Wardrobe player(true);
  auto& hat = player.Add(kHat, 1, 1, 3);
  SUBCASE("its levels need 15 and 20") {
    auto& eaten = player.Add(kCap, 1, 2, 4);
    CHECK(ClothesExchange::GetFeedXp({&eaten}) == 29);
    ClothesExchange::Feed(hat, {&eaten});
    CHECK(player.Owned() == "1/2+17 ");
  }
  SUBCASE("just enough is enough") {
    ClothesExchange::Feed(hat, {&player.Add(kCap, 1, 1, 2)});
    CHECK(player.Owned() == "1/2+0 ");
  }
  SUBCASE("what is too much is lost") {
    ClothesExchange::Feed(hat, {&player.Add(kCap, 1, 5), &player.Add(kCap, 1, 5)});
    CHECK(player.Owned() == "1/5+0 ");
  }
}

TEST_CASE("many clothes are merged at once, as often as the chosen grades allow") {
  struct Row {
    int count;
    std::vector<int> grades;
    const char* owned;
    size_t newItems;
  };
  for (auto& [count, grades, owned, newItems] :
       {Row{7, {1, 2}, "2/1+0 2/1+0 1/1+0 ", 2}, Row{9, {1, 2}, "3/1+0 ", 1},
        Row{9, {1}, "2/1+0 2/1+0 2/1+0 ", 3}, Row{2, {1, 2, 3}, "1/1+0 1/1+0 ", 0}}) {
    Wardrobe player(true);
    for (int i = 0; i < count; ++i) player.Add(kHat);
    CAPTURE(count);
    auto outcome = AutoMergeController::MergeGrades(grades);
    CHECK(outcome.allNewItems.size() == newItems);
    CHECK(outcome.totalTokenCount == 0);
    CHECK(player.Owned() == owned);
  }
  // Levels that were bought come back: all of them, or with experience only those of the piece that stays.
  for (auto [hasExperience, gems] : {std::pair{false, 25}, {true, 20}}) {
    Wardrobe player(hasExperience);
    double before = player.Gems();
    for (int level : {1, 2, 3}) player.Add(kHat, 1, level);
    AutoMergeController::MergeGrades({1});
    CHECK(player.Gems() == before + gems);
  }
}
