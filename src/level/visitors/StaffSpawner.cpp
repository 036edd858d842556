#include "level/visitors/StaffSpawner.h"

#include "engine/content/Content.h"
#include "engine/render/ModelReference.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/visitors/StaffDataStorage.h"
#include "game/visitors/StaffUserStorage.h"
#include "level/ClickManager.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "level/SpawnedBox.h"
#include "level/visitors/InvestorSpawner.h"
#include "level/visitors/StaffWorker.h"

COMPONENT(StaffSpawner)

void StaffSpawner::Place(Manager& runs, const LevelPlan::Visitor& described,
                         std::vector<InteractionType> interactions) {
  WorkerSpawner::Place(runs, WorkerSpawnerType::cook, {.points = {described.box}}, std::move(interactions));
  visitor = described;
  LevelNews::Get().levelOpened.Subscribe(this, [this](Manager&) { StartRoutine(TakeUpVisit()); });
  LevelController::Get().OnNextLevel.Subscribe(this, [this] { OnNextLevel(); });
}

static StaffUserData& Record() { return *StaffUserStorage::Get().GetDataOrCreateNew(1, true); }

bool StaffSpawner::CanSpawnStaff() {
  auto* manager = Manager::Get();
  return manager && manager->GetCustomersCount() >= 2 && manager->GetOpenedTablesCount() > 1;
}

Routine<> StaffSpawner::TakeUpVisit() {
  co_await Until(Utility::IsSetTimeDiffServer);
  auto& table = StaffDataStorage::Get();
  int hired = Record().lastAdWatchTime, left = hired + table.ActiveTime() - Utility::GetUnixTime();
  if (left > 0) co_await DoWork(left);
  co_await CoolDown(hired == 0 ? table.StartCoolDownTime() : table.CoolDownTime());
  co_await MakeOffers();
}

Routine<> StaffSpawner::CoolDown(int seconds) {
  while (!CanSpawnStaff()) co_await Seconds(1);
  co_await Seconds(seconds);
  co_await Until([] {
    auto* investors = InvestorSpawner::Get();
    return !(investors && investors->IsShowingOrWaitShow());
  });
}

// Until one is taken up.
Routine<> StaffSpawner::MakeOffers() {
  auto& table = StaffDataStorage::Get();
  for (;; co_await CoolDown(table.CoolDownTime())) {
    AtEnd end([this] { Show(offer, {}); });
    Show(offer, VisitorTime::Of(table.ShowTime(), table.ShowTime()));
    co_await Seconds(table.ShowTime());
  }
}

void StaffSpawner::SpawnStaffImmediately() {
  if (offer || work || GetSpawnBox()) return;
  StopRoutines();
  StartRoutine(MakeOffers());
}

void StaffSpawner::Hire() {
  Record().lastAdWatchTime = Utility::GetUnixTime();
  StaffUserStorage::Get().UpdateItem(Record());
  LevelNews::Get().staffHired.Raise();
  StopRoutines();
  SpawnBox();
}

Routine<> StaffSpawner::Visit() {
  co_await WaitForBox();
  co_await DoWork(StaffDataStorage::Get().ActiveTime());
  co_await CoolDown(StaffDataStorage::Get().CoolDownTime());
  co_await MakeOffers();
}

Routine<> StaffSpawner::WaitForBox() {
  auto model = Content::Get().Load<ModelReference>(StaffDataStorage::Get().BoxPrefabPath());
  if (!model) co_return;
  Ref<SpawnedBox> box = &SpawnedBox::Place(manager->Owner(), visitor.box, model->Make(ModelLibrary::Get()));
  boxes.push_back(box);
  box->StandInTheWay();
  for (double end = Time::Now() + StaffDataStorage::Get().AutoSpawnTime(); box; co_await NextFrame()) {
    if (Time::Now() >= end) box->Click();  // by itself
  }
}

Routine<> StaffSpawner::DoWork(int seconds) {
  auto& worker = Create<StaffWorker>(visitor.box);
  worker.GetAnimator().SetTrigger("Arrive");
  worker.StartWork(seconds, ClickManager::OutOfSight(visitor.exit));
  manager->RegisterNewWorker(worker);
  AtEnd end([this] { Show(work, {}); });
  Show(work, VisitorTime::Of(seconds, StaffDataStorage::Get().ActiveTime()));
  co_await Until([worker = Ref(&worker)] { return !worker; });
}

void StaffSpawner::Show(std::optional<VisitorTime>& time, std::optional<VisitorTime> shown) {
  time = shown;
  LevelNews::Get().visitorTimesChanged.Raise();
}

// The player leaves this one for good.
void StaffSpawner::OnNextLevel() {
  Record().lastAdWatchTime = 0;
  StaffUserStorage::Get().UpdateItem(Record());
}
