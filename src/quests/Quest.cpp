#include "quests/Quest.h"

#include <algorithm>
#include <cmath>

#include "game/level/LevelHelper.h"
#include "game/quests/QuestController.h"
#include "game/rewards/Prizes.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/benches/UpgradeManager.h"

using enum QuestType;

Quest::Quest(const QuestData& data)
    : data(&data), record(QuestUserStorage::Get().GetDataOrCreateNew(data.id, true)) {}

static bool IsAboutBench(QuestType type) {
  return type == UpgradeBench || type == InstallBench || type == UpgradeBenchToLevel ||
         type == SellGoodsOfBench || type == AutomateManager;
}

Bench* Quest::GetBench() const {
  auto* manager = Manager::Get();
  return manager && IsAboutBench(data->type) && data->index >= 0 ? manager->GetBenchWithIndex(data->index)
                                                                 : nullptr;
}

// Progress

bool Quest::IsForWholeLevel() const { return data->type == UpgradeBenchToLevel && data->value < 0; }

double Quest::Goal() const { return IsForWholeLevel() ? LevelHelper::Get().GetMaxBenchLevel() : data->value; }
float Quest::Share() const {
  if (IsForWholeLevel()) return LevelController::GetProgress();
  return float(std::clamp(Progress() / std::max(Goal(), 1.), 0., 1.));
}

bool Quest::IsCompleted() const {
  if (IsForWholeLevel()) return LevelController::IsLevelComplete();
  // Fewer levels may have been left than it asks for.
  if (data->type == UpgradeBench && LevelController::IsLevelComplete()) return true;
  if (data->type == AutomateManager) return Progress() >= 1;
  return Progress() >= data->value;
}

std::optional<double> Quest::Standing() const {
  auto* bench = GetBench();
  auto* manager = Manager::Get();
  switch (data->type) {
    case InstallBench:
      if (bench && bench->countOfOpenedTables() > 0) return bench->Lvl();
      return std::nullopt;
    case UpgradeBenchToLevel:
      if (bench) return bench->Lvl();
      return std::nullopt;
    case HireWorkers:
      if (manager) return manager->GetCountOfWorkers();
      return std::nullopt;
    case UpgradeAnyUpgrades:
      return UpgradeManager::Get().GetCountOfOpennedUpgrades();
    default:
      return QuestController::ProgressOfManagers(*data);
  }
}

void Quest::CountWhatStands() {
  if (IsCompleted()) return;
  auto standing = Standing();
  if (!standing || *standing == record->value) return;
  record->value = *standing;
  Save();
}

// Reward

double Quest::SoftReward() const {
  if (record->additionalData > 0) return record->additionalData;
  double income = LevelBenches::Get().GetTotalSumPerSecond(EBenchRevenueConditionType::Any);
  return std::trunc(income * Reward().count);
}

void Quest::FixReward() {
  if (Reward().rewardType != KitElementType::SkipTime || record->additionalData > 0) return;
  record->additionalData = SoftReward();
  Save();
}

void Quest::Claim(const std::string& placement) {
  DBHelper::AllOrNothing([&] {
    if (Reward().rewardType == KitElementType::SkipTime) {
      LevelHelper::Get().AddMoney(SoftReward());
    } else if (Reward().count > 0) {
      Prizes::Grant(Reward(),
                    {.placement = placement, .gems = "quest", .tickets = "quest", .clothes = "quest"});
    }
    Skip();
  });
}

void Quest::Skip() {
  record->rewardReceived = true;
  Save();
}
