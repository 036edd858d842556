#include "level/people/WorkerSpawner.h"

#include "data/tables/SettingsStorage.h"
#include "engine/render/ModelReference.h"
#include "engine/tasks/Loop.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/people/PlayerWorker.h"

COMPONENT(WorkerSpawner)

static constexpr float kTilesPerSecond = 2.8f;

void WorkerSpawner::Place(Manager& runs, WorkerSpawnerType kind, const LevelPlan::Workers& workers,
                          std::vector<InteractionType> interactions) {
  manager = &runs;
  type = kind;
  plan = workers;
  workerInteractions = std::move(interactions);
}

const Spot& WorkerSpawner::NextSpot() { return plan.points[nextSpot++ % plan.points.size()]; }

template <class T>
T& WorkerSpawner::Create(std::string_view model, const Spot& spot, const ModelSlots& look) {
  auto& worker = manager->scene->Add<T>(manager->Owner().AddChild(std::string(model)));
  worker.Appear(spot, ModelLibrary::Get().Make(model, look));
  worker.Init(workerInteractions, kTilesPerSecond, *manager, spot);
  return worker;
}

void WorkerSpawner::SpawnPlayer() {
  if (plan.player) manager->RegisterNewWorker(Create<PlayerWorker>("chef.crowd", NextSpot(), {}));
}

Worker& WorkerSpawner::CreateWorker(const Spot& spot) {
  auto& colour = manager->scene->Plan().palette.staff;
  return Create<Worker>(
      type == WorkerSpawnerType::cook ? "chef.crowd" : "waiter.crowd", spot,
      {{"skin", "skin" + std::to_string(1 + hired++ % 4)}, {"apron", colour}, {"band", colour}});
}

Worker& WorkerSpawner::SpawnWorkerSilently() { return CreateWorker(NextSpot()); }

void WorkerSpawner::SpawnBox() {
  auto model = SettingsStorage::Get().GetWorkerBox();
  if (!model) return manager->RegisterNewWorker(SpawnWorkerSilently());
  const Spot& spot = NextSpot();
  auto& box = SpawnedBox::Place(manager->Owner(), spot, model->Make(ModelLibrary::Get()));
  box.opened.Subscribe(this, [this, spot] { OnBoxClick(spot); });
  boxes.push_back(&box);
  if (SettingsStorage::Get().GetWorkerAutoSpanTime() >= 1) StartRoutine(OpenByItself(&box));
}

Routine<> WorkerSpawner::OpenByItself(Ref<SpawnedBox> box) {
  co_await Seconds(SettingsStorage::Get().GetWorkerAutoSpanTime());
  if (box) box->Click();
}

void WorkerSpawner::OnBoxClick(const Spot& spot) {
  auto& worker = CreateWorker(spot);
  worker.GetAnimator().SetTrigger("Arrive");
  manager->RegisterNewWorker(worker);
  LevelNews::Get().workerHired.Raise(worker);
}

SpawnedBox* WorkerSpawner::GetSpawnBox() const {
  auto waiting = std::ranges::find_if(boxes, [](auto& box) { return bool(box); });
  return waiting == boxes.end() ? nullptr : waiting->Get();
}
