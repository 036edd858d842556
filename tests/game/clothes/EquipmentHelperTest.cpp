#include <fmt/format.h>

#include "game/GiveRows.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/clothes/EquipmentStorage.h"

using namespace EquipmentHelper;

namespace {

// Garment 1 gives revenue with its first bonus, garment 2 with its third, garment 3 never: it makes upgrades
// cheaper. The tables have no bonus 9.
struct Wardrobe {
  TestHome home;
  Wardrobe() {
    for (int grade = 1; grade <= 11; ++grade) {
      Give<EquipmentGradeStorage>(fmt::format(
          R"([{{"id":{},"maxLvl":20,"baseRevenueUpgrade":10,"additionalRevenueUpgrade":2,
               "baseUpgradePrice":100,"additionalUpgradePrice":50,"xpForUpgrade":10}}])",
          grade));
    }
    Give<EquipmentBonusStorage>(R"([{"id":1,"type":4},{"id":2,"type":7,"value":15}])");
    Give<EquipmentStorage>(R"([{"id":1,"slotIndex":1,"equipmentBonuses":[1,2,2,2],"visualUpgradeGrades":[4,8],
                                "icons":["cap","hat","crown"]},
                               {"id":2,"slotIndex":2,"equipmentBonuses":[9,2,1,2]},
                               {"id":3,"slotIndex":3,"equipmentBonuses":[2,2,2]}])");
    EquipmentUserStorage::Get().InitItems();
  }
};

}  // namespace

TEST_CASE("a garment brings revenue by its level, and twice as much once its bonus for that is open") {
  Wardrobe wardrobe;
  struct Row {
    int id, grade, lvl, revenue;
  };
  for (auto [id, grade, lvl, revenue] : {Row{1, 2, 1, 10},
                                         {1, 2, 6, 20},
                                         {1, 3, 6, 40},
                                         {2, 6, 1, 10},
                                         {2, 7, 1, 20},
                                         {3, 11, 1, 10},
                                         {1, 0, 1, 0}}) {
    CAPTURE(id);
    CAPTURE(grade);
    Item item{.id = id, .lvl = lvl, .grade = grade};
    CHECK(GetItemRevenue(&item) == revenue);
  }
  CHECK(GetItemRevenue(nullptr) == 0);
  auto& clothes = EquipmentUserStorage::Get();
  clothes.AddEquipment(1, 3, 1).equiped = clothes.AddEquipment(2, 3, 2).equiped = true;
  clothes.AddEquipment(3, 3, 5);
  CHECK(GetWornRevenue() == 20 + 12);
}

TEST_CASE("worn clothes make upgrades cheaper, down to one coin") {
  Wardrobe wardrobe;
  CHECK(GetUpgradeDiscountedPrice(99) == 99);
  EquipmentUserStorage::Get().AddEquipment(3, 3, 1).equiped = true;
  CHECK(GetUpgradeDiscountedPrice(99) == 84);
  CHECK(GetUpgradeDiscountedPrice(1) == 1);
}

TEST_CASE("levels cost more and more, and their whole price is known") {
  Wardrobe wardrobe;
  Item item{.id = 1, .lvl = 3, .grade = 1, .xp = 4};
  CHECK(GetLvlUpCost(item) == 200);
  CHECK(GetFullLvlUpPrice(item) == 250);
  CHECK(GetXpFromEquipment(&item) == 24);
  item.lvl = 20;
  CHECK(GetLvlUpCost(item) == -1);
  item.grade = 12;
  CHECK(GetLvlUpCost(item) == -1);
  CHECK(GetFastUpgradePrice(item) == -1);
}

TEST_CASE("bonuses open at grades 3, 4, 7 and 11") {
  Wardrobe wardrobe;
  std::string open;
  for (int grade = 1; grade <= 11; ++grade) {
    open += std::to_string(GetEquipmentBonuses(Item{.id = 1, .grade = grade}).size());
    bool opensNext = grade == 2 || grade == 3 || grade == 6 || grade == 10;
    CHECK((GetNextGradeBonus(1, grade) != nullptr) == opensNext);
  }
  CHECK(open == "00122233334");
  CHECK(GetNextGradeBonus(2, 6)->type == EquipmentBonusTypes::RevenueUpgrade);
  CHECK_THROWS_WITH(GetNextGradeBonus(3, 2), "Wrong number of bonuses in equip with id 3");
}

TEST_CASE("a garment changes its look with its grade") {
  Wardrobe wardrobe;
  CHECK(GetEquipmentIcon(1, 3) == "EquipIcons/cap.png");
  CHECK(GetEquipmentIcon(1, 4) == "EquipIcons/hat.png");
  CHECK(GetEquipmentIcon(1, 8) == "EquipIcons/crown.png");
  CHECK_THROWS_WITH(GetEquipmentIcon(2, 1), "Not enough icons in equipment with id 2");
}
