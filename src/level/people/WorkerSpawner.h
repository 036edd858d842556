// Brings staff: at once, or in a crate that wants a tap.
#pragma once
#include "level/InteractionType.h"
#include "level/Manager.h"

class SpawnedBox;

enum class WorkerSpawnerType { cook, waiter };

class WorkerSpawner : public Component {
 public:
  WorkerSpawnerType type{};

  void Place(Manager& manager, WorkerSpawnerType type, const LevelPlan::Workers& plan,
             std::vector<InteractionType> workerInteractions);

  void SpawnPlayer();  // if the player's figure has its place here
  virtual Worker& SpawnWorkerSilently();
  virtual void SpawnBox();
  virtual void OnBoxClick(const Spot& spot);
  SpawnedBox* GetSpawnBox() const;  // the first that waits

 protected:
  template <class T>
  T& Create(const Spot& spot) {
    auto& worker = manager->scene->Add<T>(manager->Owner().AddChild(std::string(TypeName<T>())));
    worker.Init(workerInteractions, kTilesPerSecond, *manager, spot);
    worker.Appear(spot, worker.Look());
    return worker;
  }
  const Spot& NextSpot();

  Ref<Manager> manager;
  std::vector<Ref<SpawnedBox>> boxes;

 private:
  static constexpr float kTilesPerSecond = 2.8f;

  Routine<> OpenByItself(Ref<SpawnedBox> box);

  LevelPlan::Workers plan;
  std::vector<InteractionType> workerInteractions;
  size_t nextSpot = 0;
};
