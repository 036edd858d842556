// The soft money of the level that is played, and what its row in the table says. Each level has a balance of
// its own. What was given but still flies to the HUD is withheld from what the HUD shows.
#pragma once
#include <vector>

#include "engine/base/Observable.h"
#include "game/benches/LevelBenches.h"
#include "game/level/BenchUpgradeReward.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/LevelUserStorage.h"

struct BenchData;
struct ChestData;
struct CityData;

class LevelHelper : Subscriber {
 public:
  LevelHelper();
  static LevelHelper& Get() { return Run::Get<LevelHelper>(); }

  Event<const Currency&> OnCurrencyChanged;  // once the change is saved
  Event<double> OnCurrencyAdded;

  void Init();  // whenever another level is played: takes its balance
  bool IsInited() const { return _userData; }

  const Observable<Currency>& MyCurrencyProperty() const { return MyCurrency; }
  const Observable<Currency>& MyCurrencyWithholdProperty() const { return MyCurrencyWithhold; }
  bool CanPay(double price) const { return MyCurrency.Get() >= price; }
  void AddMoney(const Currency& value);
  void AddMoney(double value) { AddMoney(Currency(CurrencyType::Soft, value)); }
  void SpendMoney(const Currency& value);  // the caller has compared first
  void SpendMoney(double value) { SpendMoney(Currency(CurrencyType::Soft, value)); }
  void WithholdMoney(double withhold);
  void RemoveWithhold(double withhold);
  void ResetWithhold();
  // What the benches earn in that time, with all boosts and bonuses.
  double GetMoneyForTime(int seconds,
                         EBenchRevenueConditionType condition = EBenchRevenueConditionType::Any) const;
  double GetRevenuePercent() const;  // with what worn items and skins add

  const LevelData* GetCurrentLevel() const;  // null without a row; what follows then throws std::out_of_range
  int GetMaxBenchLevel() const { return Row().maxLevel; }
  float GetCurrentLevelTipsKoef() const;

  // What the levels of its benches bring.
  bool NeedAddTable(int benchLevel) const;
  bool NeedUpgradeRevenueX2(int benchLevel) const;
  const std::vector<int>& GetStarsLvls() const { return Row().x2LvlUps; }
  // The star levels around a bench's level; -1 and -1 after the last.
  std::pair<int, int> GetStarValuesForMyLevel(int benchLevel) const;
  std::vector<int> GetBonusLvlUpsCurrentLine(int previousStar, int nextStar) const;
  bool NeedAddBonus(BenchUpgradeBonusType type, int benchLevel) const;
  std::vector<BenchUpgradeReward> GetAllAvailableRewardsForBenchLevel(int benchLevel) const;
  static const ShopKitElement* GetBenchLevelReward(const BenchData& bench, int benchLevel);

  // The chests in the boxes that a bench's tables come in.
  void AddChestByTableId(int boxId);
  const ChestData* GetBenchByTable(int boxId) const;

  const CityData* GetCurrentCity() const;
  const LevelData* GetNextLevelData() const;
  const LevelData* GetNextLevel();  // behind a city's last level it moves the player on to the next city

 private:
  const LevelData& Row() const;
  std::optional<BenchUpgradeReward> FindReward(BenchUpgradeBonusType type, int benchLevel) const;

  LevelUserData* _userData = nullptr;
  Observable<Currency> MyCurrency, MyCurrencyWithhold;
};
