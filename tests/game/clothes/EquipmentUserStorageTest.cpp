#include <doctest/doctest.h>

#include "game/GiveRows.h"
#include "game/RestOfTheGame.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/clothes/EquipmentUserStorage.h"

namespace {

// Two hats, a shoe, and a hat that exists only during an event.
struct Wardrobe {
  TestHome home;
  std::optional<RestOfTheGame> game;

  Wardrobe() { Start(); }
  void Start() {
    home.Restart();
    game.emplace();
    Give<EquipmentStorage>(R"([{"id":11,"slotIndex":1},{"id":12,"slotIndex":1},{"id":31,"slotIndex":3},
                               {"id":19,"slotIndex":1,"temporary":true}])");
    Give<EquipmentGradeStorage>(R"([{"id":1,"maxLvl":4,"xpForUpgrade":10,"xpForUpgradeStep":5,
                                     "additionalRevenueUpgrade":1}])");
    EquipmentUserStorage::Get().InitItems();
  }
};

}  // namespace

TEST_CASE("owned clothes are stored by kind and found by slot") {
  Wardrobe wardrobe;
  auto& first = EquipmentUserStorage::Get().AddEquipment(12, 4, 1);
  EquipmentUserStorage::Get().AddEquipment(12, 4, 1);
  EquipmentUserStorage::Get().AddEquipment(31, 2, 1);
  first.UpgradeLvl(2, true);
  CHECK(wardrobe.game->Heard() ==
        "EquipmentLevelChanged UserId='' id=12 grade=4 equiped='False' prevLvl=1 lvl=3 AdTicketCount=0\n");
  first.UpgradeGrade();
  CHECK(wardrobe.game->Heard() ==
        "EquipmentGradeChanged UserId='' id=12 grade=5 equiped='False' pevGrade=4 lvl=3 AdTicketCount=0\n");

  wardrobe.Start();
  auto& clothes = EquipmentUserStorage::Get();
  CHECK(clothes.GetDataOrCreateNew(12, false)->elements.size() == 2);
  CHECK(clothes.GetSlotsByIndex(1).size() == 2);
  CHECK(clothes.GetSlotsByIndex(2).empty());
  CHECK(clothes.HaveItem(12, 5));
  auto* hat = clothes.GetData(12, 5, 3);
  REQUIRE(hat);

  clothes.RemoveItem(hat);
  CHECK(hat->lvl == 3);  // whoever still shows it can go on
  CHECK(clothes.GetSlotsByIndex(1).size() == 1);
  wardrobe.Start();
  CHECK_FALSE(EquipmentUserStorage::Get().HaveItem(12, 5));
}

TEST_CASE("clothes that came before the others were loaded are there once") {
  Wardrobe wardrobe;
  wardrobe.home.Restart();
  wardrobe.game.emplace();
  auto& clothes = EquipmentUserStorage::Get();
  clothes.AddEquipment(12, 1, 1);
  clothes.InitItems();
  CHECK(clothes.GetSlotsByIndex(0).size() == 1);
}

TEST_CASE("experience raises levels while there is more than a level needs") {
  struct Row {
    int total, level, left;
  };
  for (auto [total, level, left] :
       {Row{15, 1, 15}, {16, 2, 1}, {15 + 20, 2, 20}, {15 + 20 + 25, 3, 25}, {999, 4, 0}}) {
    CAPTURE(total);
    Wardrobe wardrobe;
    auto& hat = EquipmentUserStorage::Get().AddEquipment(11, 1, 1);
    hat.AddXp(total);
    CHECK(hat.lvl == level);
    CHECK(hat.xp == left);
    CHECK(hat.IsMaxLevel() == (level == 4));
  }
}

TEST_CASE("clothes merge with their like") {
  Wardrobe wardrobe;
  auto merge = [](int grade, int otherGrade, int otherId) {
    EquipmentUserDataElement hat{.id = 11, .grade = grade}, other{.id = otherId, .grade = otherGrade};
    return hat.CanMergeWithOther(other);
  };
  CHECK(merge(2, 2, 11));
  CHECK_FALSE(merge(2, 2, 12));  // low grades need the same kind
  CHECK(merge(5, 5, 12));
  CHECK_FALSE(merge(10, 10, 12));
  CHECK_FALSE(merge(5, 5, 31));
  CHECK_FALSE(merge(5, 6, 11));
}

TEST_CASE("low grades need two others of their kind to merge, higher ones any other of the slot") {
  struct Row {
    int grade;
    std::vector<int> othersIds;
    bool canUpgrade;
  };
  for (auto& [grade, othersIds, canUpgrade] : {Row{2, {11}, false},
                                               {2, {11, 12}, false},
                                               {2, {11, 11}, true},
                                               {5, {12}, true},
                                               {5, {31}, false},
                                               {10, {12, 12}, false},
                                               {11, {11, 11}, false}}) {
    CAPTURE(grade);
    CAPTURE(othersIds.size());
    Wardrobe wardrobe;
    auto& clothes = EquipmentUserStorage::Get();
    auto& hat = clothes.AddEquipment(11, grade);
    for (int id : othersIds) clothes.AddEquipment(id, grade);
    CHECK(hat.CanUpgrade() == canUpgrade);
  }
}

TEST_CASE("clothes are sorted by grade, level, slot and kind") {
  Wardrobe wardrobe;
  EquipmentUserDataElement low{.id = 11, .lvl = 5, .grade = 3}, high{.id = 12, .lvl = 1, .grade = 5},
      higher{.id = 12, .lvl = 2, .grade = 5}, shoe{.id = 31, .lvl = 2, .grade = 5}, twin = low;
  std::vector<EquipmentUserDataElement*> clothes{&low, &shoe, &high, &higher};
  std::ranges::sort(clothes, [](auto* left, auto* right) { return left->CompareTo(right) < 0; });
  CHECK(clothes == std::vector{&higher, &shoe, &high, &low});
  CHECK(low.CompareTo(&low) == 0);
  CHECK(low.CompareTo(nullptr) == 0);
  CHECK(low.CompareTo(&twin) == -twin.CompareTo(&low));
}

TEST_CASE("the best garment is better than what is worn in its slot") {
  Wardrobe wardrobe;
  auto& clothes = EquipmentUserStorage::Get();
  auto& hat = clothes.AddEquipment(11, 1, 1);
  CHECK(hat.IsTheBest());
  hat.equiped = true;
  CHECK_FALSE(hat.IsTheBest());
  CHECK_FALSE(clothes.AddEquipment(12, 1, 1).IsTheBest());
  CHECK(clothes.AddEquipment(12, 1, 2).IsTheBest());
}

TEST_CASE("an event has clothes of its own, which go with it") {
  Wardrobe wardrobe;
  auto& clothes = EquipmentUserStorage::Get();
  auto& hat = clothes.AddEquipment(11, 1, 1);
  auto& eventHat = clothes.AddEquipment(19, 1, 1);
  hat.equiped = eventHat.equiped = true;
  using Elements = EquipmentUserStorage::Elements;

  CHECK(clothes.GetSlotsByIndex(1) == Elements{&hat});
  CHECK(clothes.GetEquippedSlots() == Elements{&hat});
  PlayEvent(EEventType::StoryMode);
  CHECK(clothes.GetSlotsByIndex(1) == Elements{&eventHat});
  CHECK(clothes.GetEquippedSlots() == Elements{&eventHat});
  PlayEvent(EEventType::Progress);
  CHECK(clothes.GetEquippedSlots().empty());

  clothes.WipeTemporaryClothes();
  CHECK_FALSE(clothes.HaveItem(19, 1));
  CHECK(clothes.HaveItem(11, 1));
  CHECK(clothes.ClothIndexUserMap().at(1) == Elements{&hat});
  wardrobe.Start();
  CHECK(EquipmentUserStorage::Get().All().Count() == 1);
}
