#include "game/level/LevelHelper.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Lists.h"
#include "engine/content/Content.h"
#include "game/base/SettingsStorage.h"
#include "game/benches/BenchStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/ChestsOfHud.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/events/SecondaryEventController.h"
#include "game/money/CurrencyStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/QuestController.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/season/IBattlePassTools.h"
#include "game/skins/SkinHelper.h"

LevelHelper::LevelHelper() {
  MyCurrency.SubscribeToChanges(this, [this](const Currency& money) {
    _userData->myCurrency = money;
    LevelUserStorage::Get().UpdateItem(*_userData);
    OnCurrencyChanged.Raise(money);
  });
}

void LevelHelper::Init() {
  _userData = LevelUserStorage::Get().GetDataOrCreateNew(PlayerUserStorage::Get().GetLevel(), true);
  MyCurrency = _userData->myCurrency;
  ResetWithhold();
}

void LevelHelper::AddMoney(const Currency& value) {
  QuestController::Get().RegisterEvent(QuestType::GetSoft, 0, value.count);
  MyCurrency = MyCurrency.Get() + value;
  AutoPlay::Get().UpdateMoney();
  OnCurrencyAdded.Raise(value.count);
}
void LevelHelper::SpendMoney(const Currency& value) {
  MyCurrency = MyCurrency.Get() - value;
  AutoPlay::Get().UpdateMoney();
}
void LevelHelper::WithholdMoney(double withhold) { MyCurrencyWithhold = MyCurrencyWithhold.Get() + withhold; }
void LevelHelper::RemoveWithhold(double withhold) {
  MyCurrencyWithhold.SetAndNotify(std::max(MyCurrencyWithhold.Get() - withhold, Currency()));
}
void LevelHelper::ResetWithhold() { MyCurrencyWithhold = Currency(); }

double LevelHelper::GetMoneyForTime(int seconds, EBenchRevenueConditionType condition) const {
  double income = LevelBenches::Get().GetTotalSumPerSecond(condition);
  double boost = BoostUserStorage::Get().GetTotalMultiplierBoost();
  return std::trunc(GetRevenuePercent() * (boost * income * seconds) / 100);
}
double LevelHelper::GetRevenuePercent() const {
  if (EventScheduleController::Get().IsProgressEvent()) return 100;
  return 100 + EquipmentHelper::GetWornRevenue() + SkinHelper::GetSkinsBonus();
}

const LevelData* LevelHelper::GetCurrentLevel() const {
  return LevelStorage::Get().GetObjectByID(PlayerUserStorage::Get().GetLevel());
}
const LevelData& LevelHelper::Row() const {
  if (auto* level = GetCurrentLevel()) return *level;
  throw std::out_of_range("There is no level " + std::to_string(PlayerUserStorage::Get().GetLevel()));
}
float LevelHelper::GetCurrentLevelTipsKoef() const {
  float own = Row().tipsKoefOverride;
  return own != 0 ? own : SettingsStorage::Get().GetTipsKoef();
}

bool LevelHelper::NeedAddTable(int benchLevel) const { return Contains(Row().addTableLvls, benchLevel); }
bool LevelHelper::NeedUpgradeRevenueX2(int benchLevel) const { return Contains(Row().x2LvlUps, benchLevel); }

std::pair<int, int> LevelHelper::GetStarValuesForMyLevel(int benchLevel) const {
  auto& stars = Row().x2LvlUps;
  auto next = std::ranges::upper_bound(stars, benchLevel);
  if (next == stars.end()) return {-1, -1};
  return {next == stars.begin() ? 1 : *std::prev(next), *next};
}

std::vector<int> LevelHelper::GetBonusLvlUpsCurrentLine(int previousStar, int nextStar) const {
  std::vector<int> levels;
  auto add = [&](int level) {
    if (level > previousStar && level <= nextStar && !Contains(levels, level)) levels.push_back(level);
  };
  std::ranges::for_each(Row().hardLvlUps, add);
  std::ranges::for_each(Row().tokenLvlUps, add);
  std::ranges::for_each(Row().extraRewards, add, &BenchUpgradeExtraReward::level);
  return levels;
}

bool LevelHelper::NeedAddBonus(BenchUpgradeBonusType type, int benchLevel) const {
  switch (type) {
    case BenchUpgradeBonusType::Hard:
      return Contains(Row().hardLvlUps, benchLevel);
    case BenchUpgradeBonusType::SecondaryEventToken:
      return Contains(Row().tokenLvlUps, benchLevel) && SecondaryEventController::FindFillingEvent();
    case BenchUpgradeBonusType::ExtraReward:
      return std::ranges::any_of(Row().extraRewards, [&](auto& extra) { return extra.level == benchLevel; });
  }
  return false;
}

static BenchUpgradeReward HardReward() {
  auto& settings = SettingsStorage::Get();
  bool isStory = EventScheduleController::Get().IsStoryMod();
  double count =
      isStory ? settings.GetAdditionalEssenceBenchUpgrades() : settings.GetAdditionalHardBenchUpgrades();
  auto currency = isStory ? CurrencyType::EventToken : CurrencyType::Hard;
  return {BenchUpgradeBonusType::Hard, int(count), CurrencyStorage::Get().GetSpriteByType(currency)};
}

static std::optional<BenchUpgradeReward> SecondaryEventReward() {
  constexpr int kTokens = 2;
  auto* event = SecondaryEventController::FindFillingEvent();
  return {{BenchUpgradeBonusType::SecondaryEventToken, kTokens,
           Run::Get<Content>().Load<Sprite>(event->secondaryEventTokenIcon)}};
}

static std::optional<BenchUpgradeReward> BattlePassReward(const RewardRef& reward) {
  auto* points = dynamic_cast<CurrencyReward*>(reward.get());
  auto& battlePass = IBattlePassTools::Get();
  std::string icon;
  if (!points || points->type != CurrencyType::BattlePassPoint || !battlePass.CanAddPoints() ||
      !battlePass.TryGetCurrentBattlePassTokenIcon(icon)) {
    return std::nullopt;
  }
  return {{BenchUpgradeBonusType::ExtraReward, battlePass.GetPointsCountForBenchUpgrade(),
           Run::Get<Content>().Load<Sprite>(icon)}};
}

std::optional<BenchUpgradeReward> LevelHelper::FindReward(BenchUpgradeBonusType type, int benchLevel) const {
  if (!NeedAddBonus(type, benchLevel)) return std::nullopt;
  switch (type) {
    case BenchUpgradeBonusType::Hard:
      return HardReward();
    case BenchUpgradeBonusType::SecondaryEventToken:
      return SecondaryEventReward();
    case BenchUpgradeBonusType::ExtraReward:
      return BattlePassReward(Row().GetBenchExtraRewardByLevel(benchLevel));
  }
  return std::nullopt;
}

std::vector<BenchUpgradeReward> LevelHelper::GetAllAvailableRewardsForBenchLevel(int benchLevel) const {
  std::vector<BenchUpgradeReward> rewards;
  for (auto type : {BenchUpgradeBonusType::Hard, BenchUpgradeBonusType::ExtraReward,
                    BenchUpgradeBonusType::SecondaryEventToken}) {
    if (auto reward = FindReward(type, benchLevel)) rewards.push_back(std::move(*reward));
  }
  return rewards;
}

const ShopKitElement* LevelHelper::GetBenchLevelReward(const BenchData& bench, int benchLevel) {
  auto& pool = bench.RewardPool();
  auto found = std::ranges::find(pool, benchLevel, &BenchRewardData::level);
  return found == pool.end() ? nullptr : &(*found)->reward;
}

// 0: there is none in that box.
static int ChestInBox(const LevelData* level, int boxId) {
  return level && boxId < int(level->giveawayChestsIds.size()) ? level->giveawayChestsIds[size_t(boxId)] : 0;
}
const ChestData* LevelHelper::GetBenchByTable(int boxId) const {
  return ChestStorage::Get().GetObjectByID(ChestInBox(GetCurrentLevel(), boxId), true);
}
void LevelHelper::AddChestByTableId(int boxId) {
  int chestId = ChestInBox(GetCurrentLevel(), boxId);
  if (chestId == 0) return;
  ChestHelper::AddChest(chestId, 1, false);
  ChestsOfHud::Get().WithholdChest(chestId, 1);
}

const CityData* LevelHelper::GetCurrentCity() const {
  int& cityId = PlayerUserStorage::Get().GetData().cityID;
  if (cityId == 0) cityId = 1;
  return CityStorage::Get().GetObjectByID(cityId);
}

// The city that is played: on an event level the event's.
static const CityData* PlayedCity() {
  if (!LevelIsInEventState::IsInEvent()) return LevelHelper::Get().GetCurrentCity();
  auto* event = EventScheduleStorage::Get().GetObjectByID(PlayerUserStorage::Get().GetData().currentEventId);
  return event ? CityStorage::Get().GetObjectByID(event->cityNom) : nullptr;
}

// 0 behind the city's last level.
static int LevelAfterCurrent(const CityData& city) {
  auto current = std::ranges::find(city.lvls, PlayerUserStorage::Get().GetLevel());
  return current == city.lvls.end() || ++current == city.lvls.end() ? 0 : *current;
}

const LevelData* LevelHelper::GetNextLevelData() const {
  auto* city = PlayedCity();
  if (!city) return nullptr;
  if (int next = LevelAfterCurrent(*city)) return LevelStorage::Get().GetObjectByID(next);
  auto* nextCity = CityStorage::Get().GetObjectByID(city->nextCity);
  return nextCity && !nextCity->lvls.empty() ? LevelStorage::Get().GetObjectByID(nextCity->lvls[0]) : nullptr;
}

static void GoNextCity(const CityData& city) {
  auto& player = PlayerUserStorage::Get().GetData();
  player.cityPassed.push_back(city.id);
  if (!LevelIsInEventState::IsInEvent()) player.cityID = city.nextCity;
  PlayerUserStorage::Get().UpdateItem(player);
}

const LevelData* LevelHelper::GetNextLevel() {
  auto* next = GetNextLevelData();
  auto* city = PlayedCity();
  if (city && LevelAfterCurrent(*city) == 0) GoNextCity(*city);
  return next;
}
