#include "shop/boosts/BannerController.h"

#include "advertising/AdManager.h"
#include "engine/tasks/Loop.h"
#include "game/base/RandomHelper.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/boosts/AdCooldownUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"
#include "level/visitors/InvestorSpawner.h"
#include "ui/WindowController.h"

COMPONENT(BannerController)

static constexpr double kLeastRevenue = 110;

void BannerController::OnCreate() {
  LevelNews::Get().levelOpened.Subscribe(this, [this](Manager&) {
    StopRoutines();
    StartRoutine(Schedule());
  });
}

bool BannerController::CanShow() {
  auto* manager = Manager::Get();
  auto* city = CityStorage::Get().GetCityDataByLevel(RunningLevel::Get().Id());
  if (!manager || !city) return false;
  if (city->eventType != EEventType::Progress) return manager->GetTotalSum() >= kLeastRevenue;
  auto* bench = manager->GetBenchWithIndex(InvestorSpawner::PROGRESS_EVENT_BENCH_ID);
  bool isReached = !bench || bench->Lvl() >= InvestorSpawner::MIN_PROGRESS_EVENT_BENCH_LEVEL;
  return isReached && manager->HasAnyAutomatedBench();
}

Banner& BannerController::Choose() {
  bool isHard = RandomHelper::IsChanceTriggered(RelicHelper::GetValue(RelicType::HardBannerChance));
  return isHard ? *hardBanner : *softBanner;
}

Routine<> BannerController::Schedule() {
  double pause = SettingsStorage::Get().GetAdBannerCooldown();
  auto isPauseOver = [] {
    return Utility::GetUnixTime() >= AdCooldownUserStorage::Get().GetTime(AdType::Banner);
  };
  auto canBePaid = [] { return PlayerUserStorage::Get().IsAdSkipped() || AdManager::Get().adIsAvailable(); };
  while (true) {
    while (!TutorialUserDataStorage::Get().IsStepComplete(Lesson::BannerRelicUpgrade) || !isPauseOver() ||
           !CanShow() || !canBePaid()) {
      co_await Seconds(pause / 10);
    }
    co_await Until([this] {
      return !WindowController::Get().AnyWindowIsOpened() && !softBanner->IsShowing() &&
             !hardBanner->IsShowing();
    });
    if (!CanShow()) continue;
    Choose().Show(false, false);
    co_await Seconds(pause);
  }
}

void BannerController::ShowHardBannerForce(bool isForceSkip) { hardBanner->Show(isForceSkip, true); }
void BannerController::ShowBannerImmediately() { Choose().Show(false, false); }
