#include "equipment/clothes/ClothesExchange.h"

#include "engine/ui/ScreenRoot.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "storage/DBHelper.h"

using namespace EquipmentHelper;

namespace ClothesExchange {

using Progress = EquipmentGradeData::Progress;

// Levels that came with experience have cost nothing.
static double PayBackLevels(const Clothes& items) {
  double price = 0;
  if (HasExperience()) return price;
  for (auto* item : items) price += GetFullLvlUpPrice(*item);
  if (price <= 0) return price;
  PlayerHelper::Get().AddMoney(LevelCurrency(), price, "WearResetLevel");
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(LevelCurrency(), price, ScreenRoot::Get().Size() * .5f);
  return price;
}

bool HasExperience() { return FeaturesDisablingStorage::IsItemsXpSystemAvailable(false); }

CurrencyType LevelCurrency() {
  return EventScheduleController::Get().IsStoryMod() ? CurrencyType::EventToken : CurrencyType::Hard;
}

bool TryLvlUp(Item& item) {
  double price = GetLvlUpCost(item);
  bool isPaid = false;
  if (price < 0) return false;
  DBHelper::AllOrNothing([&] {
    isPaid = PlayerHelper::Get().TryBuy(LevelCurrency(), price);
    if (isPaid) item.UpgradeLvl(1, true);
  });
  if (!isPaid) return false;
  if (LevelCurrency() == CurrencyType::Hard) {
    StatHelper::SendBuyForHardStat("EquipLvlUp", item.id, price);
  } else {
    StatHelper::SendBuyForEssenceStat("EquipLvlUp", item.id, price);
  }
  return true;
}

void ResetLvl(Item& item) {
  double paidBack = 0;
  DBHelper::AllOrNothing([&] {
    paidBack = PayBackLevels({&item});
    item.ResetLvl();
  });
  if (paidBack > 0 && LevelCurrency() == CurrencyType::Hard)
    StatHelper::SendGetHardStat("reset_equip", paidBack);
}

bool TryUpgradeToGrade(Item& item, int grade) {
  double price = GetFastUpgradePrice(item);
  bool isPaid = false;
  DBHelper::AllOrNothing([&] {
    isPaid = price >= 0 && PlayerHelper::Get().TryBuy(CurrencyType::Hard, price);
    if (!isPaid) return;
    PayBackLevels({&item});
    if (item.lvl > 1) item.ResetLvl();
    item.UpgradeToGrade(grade);
  });
  if (!isPaid) return false;
  StatHelper::SendBuyForHardStat("EquipGradeUp", item.id, price);
  if (item.equiped) WearController::UpdateWearable();
  return true;
}

Progress PreviewMerge(const Clothes& items) {
  auto* next = EquipmentGradeStorage::Get().GetObjectByID(items.front()->grade + 1);
  if (!next || !HasExperience()) return {};
  int xp = 0;
  for (auto* item : items) xp += GetXpFromEquipment(item);
  return next->GainLevels({1, xp}, 1);
}

void Join(const Clothes& items, bool sendStat) {
  auto& kept = *items.front();
  auto gained = PreviewMerge(items);
  DBHelper::AllOrNothing([&] {
    for (auto* item : items) {
      item->clicked = false;
      if (item->equiped) WearController::ChangeSlotEquipStateState(*item);
      if (item != &kept) EquipmentUserStorage::Get().RemoveItem(item);
    }
    kept.SetLevel(gained.level, sendStat);
    kept.SetXp(gained.xp);
    kept.UpgradeGrade();
  });
}

void Merge(const Clothes& items) {
  DBHelper::AllOrNothing([&] {
    PayBackLevels(items);
    Join(items, true);
  });
}

int GetFeedXp(const Clothes& eaten) {
  int xp = 0;
  for (auto* item : eaten) {
    auto* row = EquipmentGradeStorage::Get().GetObjectByID(item->grade);
    xp += GetXpFromEquipment(item) + (row ? row->xpForUpgrade : 0);
  }
  return xp;
}

Progress PreviewFeeding(const Item& target, const Clothes& eaten) {
  auto* row = EquipmentGradeStorage::Get().GetObjectByID(target.grade);
  Progress from{target.lvl, target.xp + GetFeedXp(eaten)};
  return row ? row->GainLevels(from, 0) : from;
}

void Feed(Item& target, const Clothes& eaten) {
  auto gained = PreviewFeeding(target, eaten);
  int xp = GetFeedXp(eaten);
  DBHelper::AllOrNothing([&] {
    for (auto* item : eaten) {
      if (item->equiped) WearController::ChangeSlotEquipStateState(*item);
      EquipmentUserStorage::Get().RemoveItem(item);
    }
    target.UpgradeLvl(gained.level - target.lvl, true);
    target.SetXp(gained.xp);
  });
  StatHelper::SendStatXpAdded(xp, target.lvl, target.id, target.grade);
}

double RefundAllLevels() {
  double price = 0;
  DBHelper::AllOrNothing([&] {
    for (auto* item : EquipmentUserStorage::Get().GetNotTemporaryClothes()) {
      if (item->lvl <= 1) continue;
      price += GetFullLvlUpPrice(*item);
      item->SetLevel(1, false);
    }
    if (price > 0) PlayerHelper::Get().AddMoney(CurrencyType::Hard, price, "hardRefund");
  });
  if (price > 0) StatHelper::SendGetHardStat("hard_equip_refund", price);
  return price;
}

}  // namespace ClothesExchange
