#include "events/progress/level/BenchProgressEvent.h"

#include <algorithm>

#include "events/progress/level/BenchTableProgressEvent.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/level/LevelHelper.h"
#include "storage/DBHelper.h"

COMPONENT(BenchProgressEvent)

namespace Managers = MainProgressEventManagerController;

void BenchProgressEvent::Init(Manager& runs, int index) {
  Bench::Init(runs, index);
  auto concerned = Managers::GetManagersByType(EProgressEventManagerType::Income);
  concerned.push_back(ManagerId());
  for (int id : concerned) {
    auto& manager = *ProgressEventManagerUserStorage::Get().GetById(id);
    manager.OnLevelChanged.Subscribe(this, [this](int) { OnManagerUpgrade(); });
  }
}

// With the upgrades that it brings.
void BenchProgressEvent::Install(bool fromSave) {
  DBHelper::AllOrNothing([&] { Bench::Install(fromSave); });
}

BenchTableProgressEvent& BenchProgressEvent::Table() const {
  return dynamic_cast<BenchTableProgressEvent&>(*tables.front());
}

bool BenchProgressEvent::IsAutomatedWithManager() const {
  return isOpened() && Managers::IsLocalManagerAutomated(ManagerId());
}

float BenchProgressEvent::PrepareTime() const {
  return std::max(float(Data().baseTTW / Managers::GetGlobalAccelerationCoef()), 1.f);
}

// Each star has a factor of its own, which takes the place of the last one's.
double BenchProgressEvent::RevenueAt(int level) const {
  auto& stars = LevelHelper::Get().GetStarsLvls();
  auto& factors = Data().x2Overrides;
  double factor = 1;
  for (size_t i = 0; i < std::min(stars.size(), factors.size()) && level >= stars[i]; ++i)
    factor = factors[i];
  return factor * Managers::GetLocalIncomeCoefWithGlobal(ManagerId()) * Data().baseRevenue * level;
}

void BenchProgressEvent::OnManagerUpgrade() {
  if (!isOpened()) return;
  RecalculateRevenue();
  Save();
}
