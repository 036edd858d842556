#include <doctest/doctest.h>

#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/prizes/ShopKitStorage.h"

namespace {

template <class T, class... A>
RewardRef Make(A... given) {
  return std::make_shared<T>(given...);
}

Rewards SetOf(const std::vector<RewardRef>& records) {
  Rewards rewards;
  for (auto& record : records) rewards.Add(record);
  return rewards;
}

std::shared_ptr<SpecialReward> Special(SpecialRewardType type) {
  auto reward = std::make_shared<SpecialReward>();
  reward->type = type;
  return reward;
}

}  // namespace

TEST_CASE("alike rewards of a set are joined in the order of their first ones") {
  using enum CurrencyType;
  auto rewards = SetOf({Make<CurrencyReward>(Soft, 1), Make<ChestReward>(7, 2), Make<CurrencyReward>(Hard, 2),
                        Make<CurrencyReward>(Soft, 3), Make<ChestReward>(7, 1)});
  rewards.Stack();
  REQUIRE(rewards.currencyRewards.size() == 2);
  CHECK(rewards.currencyRewards[0]->type == Soft);
  CHECK(rewards.currencyRewards[0]->count == 4);
  CHECK(rewards.currencyRewards[1]->type == Hard);
  CHECK(rewards.currencyRewards[1]->count == 2);
  REQUIRE(rewards.chestRewards.size() == 1);
  CHECK(rewards.chestRewards[0]->count == 3);
}

TEST_CASE("a set lists its rewards by kind, a special one last") {
  auto gems = Make<CurrencyReward>(CurrencyType::Hard, 5);
  auto rewards = SetOf({gems});
  std::shared_ptr<CurrencyReward> currency;
  CHECK(rewards.IsCurrencyReward(currency));
  CHECK(currency == gems);

  auto coat = Make<EquipmentReward>(3, 1), x2 = RewardRef(Special(SpecialRewardType::X2));
  rewards.Add(coat);
  rewards.Add(x2);
  gems->sortedPriority = -1;
  CHECK(rewards.ToList() == std::vector{coat, gems, x2});
  CHECK(rewards.ToSortedList().front() == gems);
  CHECK(rewards.GetSingleReward() == coat);
  RewardRef single;
  CHECK_FALSE(rewards.IsSingleReward(single));
  CHECK_FALSE(single);

  auto joined = Rewards::StackList({rewards, SetOf({gems})});
  CHECK(joined.Count() == 3);  // the last set's special reward counts, and it has none
  CHECK(Rewards().Count() == 0);
}

TEST_CASE("a kit's element becomes the record that shows it") {
  ShopKitElement element;
  element.count = 3;
  element.rewardId = 12;
  element.rewardGrade = 2;
  auto convert = [&](KitElementType type) {
    element.rewardType = type;
    return Rewards::ConvertShopKitElementToRewardData(element);
  };
  auto chest = std::dynamic_pointer_cast<ChestReward>(convert(KitElementType::Chest));
  REQUIRE(chest);
  CHECK(chest->id == 12);
  CHECK(chest->count == 3);
  auto coat = std::dynamic_pointer_cast<EquipmentReward>(convert(KitElementType::Clothes));
  REQUIRE(coat);
  CHECK(coat->grade == 2);
  CHECK(coat->count == 0);
  CHECK_FALSE(convert(KitElementType::AdSkip));

  auto tickets = convert(KitElementType::AdTicket);
  REQUIRE(tickets);
  CHECK(tickets->count == 3);
  CHECK(SetOf({tickets}).Count() == 0);
}

TEST_CASE("rewards of a kind have an order") {
  Run run;
  for (auto [id, coolLevel] : {std::pair{1, 5}, {2, 5}, {3, 9}}) {
    ChestData chest;
    chest.id = id;
    chest.coolLevel = coolLevel;
    ChestStorage::Get().UpdateItemByRemoteConfig(chest);
  }
  ChestReward plain(1, 1), alike(2, 1), golden(3, 1);
  CHECK(golden.CompareTo(&plain) < 0);
  CHECK(plain.CompareTo(&golden) > 0);
  CHECK(plain.CompareTo(&alike) > 0);
  CHECK(alike.CompareTo(&plain) > 0);

  for (int slot : {1, 2}) {
    EquipmentData equipment;
    equipment.id = slot;
    equipment.slotIndex = slot;
    EquipmentStorage::Get().UpdateItemByRemoteConfig(equipment);
  }
  EquipmentReward hat(1, 1), coat(2, 1), fineCoat(2, 2), sameHat(1, 1);
  CHECK(fineCoat.CompareTo(&hat) < 0);
  CHECK(hat.CompareTo(&coat) < 0);
  hat.level = 4;
  CHECK(sameHat.CompareTo(&hat) < 0);
  hat.level = 0;
  CHECK(hat.CompareTo(&sameHat) == -sameHat.CompareTo(&hat));
  CHECK(hat.CompareTo(&sameHat) != 0);
  CHECK(hat.CompareTo(nullptr) == 0);
}
