#include "level/AutoPlayController.h"

#include "engine/base/Log.h"
#include "game/base/ServerTime.h"
#include "game/level/LevelHelper.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"

static bool IsComplete(const Manager& manager) {
  int most = LevelHelper::Get().GetMaxBenchLevel();
  return std::ranges::all_of(manager.benches, [most](auto& bench) { return bench->Lvl() == most; });
}

// The first bench that can have something takes all the money it needs.
static bool Buy(Manager& manager) {
  for (auto& bench : manager.benches) {
    int before = bench->Lvl();
    if (!bench->isOpened()) bench->Install();
    while (bench->isOpened() && bench->CanUpgrade()) bench->Upgrade();
    if (bench->Lvl() != before) return true;
  }
  return false;
}

static void OpenBoxes(Manager& manager) {
  for (auto& bench : manager.benches) {
    if (bench->HaveBoxes()) bench->OnBoxClick();
  }
}

static void LogLevels(Manager& manager) {
  std::string line = std::to_string(Utility::GetUnixTime());
  for (auto& bench : manager.benches) line += ", " + std::to_string(bench->Lvl());
  Log::Info("{}", line);
}

void AutoPlayController::StartAutoPlay() {
  isActive = true;
  UpdateMoney();
}

void AutoPlayController::UpdateMoney() {
  auto* manager = Manager::Get();
  if (!isActive || isBuying || !manager) return;  // buying changes the money too
  isBuying = true;
  AtEnd done([this] { isBuying = false; });
  while (!IsComplete(*manager) && Buy(*manager)) {
    OpenBoxes(*manager);
    LogLevels(*manager);
  }
  if (IsComplete(*manager)) StopAutoPlay();
}
