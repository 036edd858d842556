#include "level/people/WorkerSpawner.h"

#include "engine/render/ModelReference.h"
#include "engine/tasks/Loop.h"
#include "game/base/SettingsStorage.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "level/LevelNews.h"
#include "level/SpawnedBox.h"
#include "level/people/PlayerWorker.h"

COMPONENT(WorkerSpawner)

void WorkerSpawner::Place(Manager& runs, WorkerSpawnerType kind, const LevelPlan::Workers& workers,
                          std::vector<InteractionType> interactions) {
  manager = &runs;
  type = kind;
  plan = workers;
  workerInteractions = std::move(interactions);
}

const Spot& WorkerSpawner::NextSpot() { return plan.points[nextSpot++ % plan.points.size()]; }

void WorkerSpawner::SpawnPlayer() {
  if (plan.player) manager->RegisterNewWorker(Create<PlayerWorker>(NextSpot()));
}

Worker& WorkerSpawner::SpawnWorkerSilently() { return Create<Worker>(NextSpot()); }

void WorkerSpawner::SpawnBox() {
  auto* level = RunningLevel::Get().Data();
  auto model = SettingsStorage::Get().GetWorkerBox(level ? level->workerPrefabOverride : "");
  if (!model) return manager->RegisterNewWorker(SpawnWorkerSilently());
  const Spot& spot = NextSpot();
  auto& box = SpawnedBox::Place(manager->Owner(), spot, model->Make(ModelLibrary::Get()));
  box.StandInTheWay();
  box.opened.Subscribe(this, [this, spot] { OnBoxClick(spot); });
  boxes.push_back(&box);
  if (SettingsStorage::Get().GetWorkerAutoSpanTime() >= 1) StartRoutine(OpenByItself(&box));
}

Routine<> WorkerSpawner::OpenByItself(Ref<SpawnedBox> box) {
  co_await Seconds(SettingsStorage::Get().GetWorkerAutoSpanTime());
  if (box) box->Click();
}

void WorkerSpawner::OnBoxClick(const Spot& spot) {
  auto& worker = Create<Worker>(spot);
  worker.GetAnimator().SetTrigger("Arrive");
  manager->RegisterNewWorker(worker);
  LevelNews::Get().workerHired.Raise(worker);
}

SpawnedBox* WorkerSpawner::GetSpawnBox() const {
  auto waiting = std::ranges::find_if(boxes, [](auto& box) { return bool(box); });
  return waiting == boxes.end() ? nullptr : waiting->Get();
}
