#include "level/benches/UpgradeManager.h"

#include <algorithm>
#include <cmath>

#include "app/HapticFeedbackController.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/level/LevelHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/people/WorkerSpawner.h"

static int ShareOf(int percent, size_t count) { return int(std::ceil(percent * double(count) / 100)); }

void UpgradeManager::Init(const LevelData& level) {
  factors = {};
  all.clear();
  notUpgraded.clear();
  upgraded.clear();
  for (int id : level.upgrades) {
    auto* upgrade = UpgradeStorage::Get().GetObjectByID(id);
    if (!upgrade) continue;
    all.push_back(upgrade);
    auto* record = UpgradeUserStorage::Get().GetDataOrCreateNew(id, false);
    if (record && record->opened) {
      Upgrade(*upgrade, true);
    } else {
      notUpgraded.push_back(upgrade);
    }
  }
  std::ranges::sort(all, {}, &UpgradeData::price);
  std::ranges::sort(notUpgraded, {}, &UpgradeData::price);
  if (!FeaturesDisablingStorage::Get().UpgradesForAdIsEnabled()) return;
  softOnly = ShareOf(level.onlySoftUpgradePercent, all.size());
  softAndAd = ShareOf(level.adUpgradePercent, all.size());
}

void UpgradeManager::Upgrade(const UpgradeData& upgrade, bool fromSave) {
  std::erase(notUpgraded, &upgrade);
  upgraded.push_back(&upgrade);
  Apply(upgrade, fromSave);
  if (!fromSave) {
    auto& records = UpgradeUserStorage::Get();
    auto& record = *records.GetDataOrCreateNew(upgrade.id, true);
    record.opened = true;
    records.UpdateItem(record);
    StatHelper::SendUpgradeEvent(upgrade.id);
    HapticFeedbackController::Vibrate(VibrateStyle::Medium, false);
    LevelNews::Get().upgradeBought.Raise(upgrade);
  }
  OnUpgrade.Raise(upgrade.id);
}

static void Hire(WorkerSpawnerType type, double count, bool fromSave) {
  for (int i = 0; i < (count == 0 ? 1 : std::ceil(count)); ++i) Manager::Get()->SpawnWorker(type, fromSave);
}

void UpgradeManager::Apply(const UpgradeData& upgrade, bool fromSave) {
  double value = upgrade.value;
  auto Multiply = [&](std::map<int, double>& benches) {
    benches.try_emplace(upgrade.index, 1).first->second *= value;
  };
  switch (upgrade.upgradeType) {
    case UpgradeType::AddTable:
      return Manager::Get()->AddTable(upgrade.index, upgrade.needBox && !fromSave, upgrade.spawnerIndex);
    case UpgradeType::AddCook:
      return Hire(WorkerSpawnerType::cook, value, fromSave);
    case UpgradeType::AddWaiter:
      return Hire(WorkerSpawnerType::waiter, value, fromSave);
    case UpgradeType::PrepareTimeReduction:
      return Multiply(factors.benchSpeed);
    case UpgradeType::BenchRevenuePower:
      return Multiply(factors.benchRevenue);
    case UpgradeType::CookAcceleration:
    case UpgradeType::WaiterAcceleration:
      factors.walking *= value;
      return Manager::Get()->UpdateSpeed();
    case UpgradeType::CookPreparingAcceleration:
      factors.cookPreparing *= value;
      return;
    case UpgradeType::WaiterPreparingAcceleration:
      factors.waiterPreparing *= value;
      return;
    case UpgradeType::RevenuePower:
      factors.revenue *= value;
  }
}

static double FactorOf(const std::map<int, double>& benches, int id) {
  auto found = benches.find(id);
  return found == benches.end() ? 1 : found->second;
}

double UpgradeManager::GetTTWPowerOfBench(int benchId, bool isCook) const {
  return (isCook ? factors.cookPreparing : factors.waiterPreparing) * FactorOf(factors.benchSpeed, benchId);
}
double UpgradeManager::GetRevenuePowerOfBench(int benchId) const {
  return factors.revenue * FactorOf(factors.benchRevenue, benchId);
}

bool UpgradeManager::HasUpgrade(int id) const {
  return std::ranges::any_of(upgraded, [id](auto* upgrade) { return upgrade->id == id; });
}

bool UpgradeManager::CanUpgradeSomething() const {
  if (notUpgraded.empty()) return false;
  return LevelHelper::Get().CanPay(EquipmentHelper::GetUpgradeDiscountedPrice(notUpgraded.front()->price));
}

bool UpgradeManager::CanUpgradeMany(int count) const {
  if (int(notUpgraded.size()) < count) return false;
  return count < 1 || LevelHelper::Get().CanPay(notUpgraded[size_t(count - 1)]->price);
}

UpgradeBuyType UpgradeManager::GetUpgradeBuyType(const UpgradeData& upgrade) const {
  auto place = std::ranges::find(all, upgrade.id, &UpgradeData::id) - all.begin();
  if (place < softOnly) return UpgradeBuyType::OnlyForSoft;
  return place < softOnly + softAndAd ? UpgradeBuyType::SoftOrAd : UpgradeBuyType::SoftOrHard;
}
