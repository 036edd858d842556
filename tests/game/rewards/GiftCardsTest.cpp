#include <doctest/doctest.h>

#include "game/RestOfTheGame.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/rewards/GiftCards.h"

TEST_CASE("a gift card's boost begins, or prolongs the one that runs; the videos' may have no end") {
  constexpr int kNow = RestOfTheGame::kNow, kWithoutEnd = -1;
  struct Case {
    KitElementType kind;
    int id, endBefore, endAfter;
    float multiplier;
  };
  using enum KitElementType;
  for (auto [kind, id, endBefore, endAfter, multiplier] : {
           Case{AdBoostTime, 0, 0, kNow + 60, 2},
           Case{AdBoostTime, 0, kNow + 10, kNow + 70, 0},
           Case{AdBoostTime, 0, kWithoutEnd, kWithoutEnd, 0},
           Case{AdditionalMultiplierBonus, 2, kNow, kNow + 60, 2},
           Case{AdditionalMultiplierBonus, 5, 0, kNow + 60, 5},
           Case{AdditionalMultiplierBonus, 5, kNow + 10, kNow + 70, 0},
       }) {
    CAPTURE(id);
    CAPTURE(endBefore);
    TestHome home;
    RestOfTheGame game;
    auto& boosts = BoostUserStorage::Get();
    boosts.InitItems();
    auto& record = *boosts.GetDataOrCreateNew(0, true);
    int& end = kind == AdBoostTime ? record.adBonusTime
               : id == 2           ? record.x2ThreeChestEndTime
                                   : record.x5ThreeChestEndTime;
    end = endBefore;
    game.adBoost = kind == AdBoostTime && endBefore != 0 ? 2 : 0;
    ThreeChestData card;
    card.elements.push_back({.reward = {.rewardType = kind, .count = 60, .rewardId = id}, .weight = 1});
    CHECK(GiftCards::Open(card).multiplier == multiplier);
    CHECK(end == endAfter);
  }
}
