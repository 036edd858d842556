#include "developers/MoneyCheats.h"

#include "game/boosts/BoostUserStorage.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/SecondaryEventController.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"

COMPONENT(MoneyCheats)

using enum CurrencyType;

static constexpr double kSome = 100, kMany = 9'999'999'999;

static void Give(CurrencyType type, double count) { PlayerHelper::Get().AddMoney(type, count, "cheat"); }
static void TakeAll(CurrencyType type) {
  auto& player = PlayerHelper::Get();
  player.TryBuy(type, player.GetMyMoney(type)->count);
}

void MoneyCheats::GiveSoftCurrencyCheat() { LevelHelper::Get().AddMoney(1e149); }
void MoneyCheats::GiveSomeHardCurrencyCheat() { Give(Hard, kSome); }
void MoneyCheats::GiveManyHardCurrencyCheat() { Give(Hard, kMany); }
void MoneyCheats::GiveSomeEssenceCurrencyCheat() { Give(EventToken, kSome); }
void MoneyCheats::GiveManyEssenceCurrencyCheat() { Give(EventToken, kMany); }
void MoneyCheats::Give5Tokens() { PlayerHelper::Get().AddMoney(SkinToken, 5, ""); }
void MoneyCheats::AddTickets() { Give(AdTicket, 10); }
void MoneyCheats::Give5Food() { SecondaryEventController::AddTokens(5); }

void MoneyCheats::GiveChests() {
  for (auto& chest : ChestStorage::Get().All()) ChestHelper::AddChest(chest.id, 1, false);
}
void MoneyCheats::GetAllClothesCheat() {
  for (auto& garment : EquipmentStorage::Get().All()) {
    for (auto& grade : EquipmentGradeStorage::Get().All())
      EquipmentUserStorage::Get().AddEquipment(garment.id, grade.id);
  }
}
void MoneyCheats::TestAd() {
  auto& boosts = BoostUserStorage::Get();
  boosts.AddX2AccumulatedCount(1);
  boosts.AddX5AccumulatedCount(1);
  boosts.AddSkipTimeAccumulatedCount(1);
}

void MoneyCheats::ResetSoft() {
  auto& level = LevelHelper::Get();
  level.SpendMoney(level.MyCurrencyProperty().Get());
}
void MoneyCheats::ResetHard() { TakeAll(Hard); }
void MoneyCheats::ResetEssence() { TakeAll(EventToken); }
void MoneyCheats::ClearTickets() { Give(AdTicket, -PlayerHelper::Get().GetMyMoney(AdTicket)->count); }
