#include "level/visitors/InvestorSpawner.h"

#include "engine/tasks/Loop.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/visitors/InvestorDataStorage.h"
#include "game/visitors/InvestorHelper.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"
#include "level/visitors/StaffSpawner.h"

COMPONENT(InvestorSpawner)

void InvestorSpawner::Place(Manager& runs) {
  manager = &runs;
  LevelNews::Get().levelOpened.Subscribe(this, [this](Manager&) { StartRoutine(TakeUpVisit()); });
}

Routine<> InvestorSpawner::TakeUpVisit() {
  auto& table = InvestorDataStorage::Get();
  bool isThere = InvestorHelper::IsInvestorOnPlace();
  if (isThere) co_await Visit(true);
  co_await CoolDown(isThere ? table.GetCoolDown(adWatched) : table.StartCoolDown());
  co_await BringInvestors();
}

Routine<> InvestorSpawner::BringInvestors() {
  for (;; co_await CoolDown(InvestorDataStorage::Get().GetCoolDown(adWatched))) co_await Visit(false);
}

Routine<> InvestorSpawner::CoolDown(int seconds) {
  co_await Seconds(seconds);
  while (!CanCome()) co_await Seconds(1);
  co_await Until([] {
    auto* staff = StaffSpawner::Get();
    return !(staff && staff->Offer());
  });
}

bool InvestorSpawner::CanCome() const {
  using enum EEventType;
  auto* city = CityStorage::Get().GetCityDataByLevel(PlayerUserStorage::Get().GetLevel());
  double income = manager->GetTotalSumPerSecond(EBenchRevenueConditionType::Auto);
  switch (city ? city->eventType : None) {
    case None:
    case Default:
    case StoryMode:
      return income >= InvestorDataStorage::Get().MinRevenue();
    case Progress: {
      auto* bench = manager->GetBenchWithIndex(PROGRESS_EVENT_BENCH_ID);
      return bench && bench->Lvl() >= MIN_PROGRESS_EVENT_BENCH_LEVEL && income > 0 &&
             manager->HasAnyAutomatedBench();
    }
  }
  return false;
}

Routine<> InvestorSpawner::Visit(bool isThere) {
  adWatched = false;
  character = &manager->scene->Add<Investor>(manager->Owner().AddChild("investor"));
  character->Come(manager->scene->Plan().investor, isThere);
  co_await Until([this] { return !character; });
}

void InvestorSpawner::WindowOpened(Component& window) {
  if (character) character->Talk(window);
}
void InvestorSpawner::WindowClosed(bool watched) {
  adWatched = watched;
  if (character) character->Answer();
}

void InvestorSpawner::SpawnInvestorImmediately() {
  if (character) return;
  StopRoutines();
  StartRoutine(BringInvestors());
}
