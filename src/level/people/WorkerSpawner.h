// Brings staff: at once, or in a crate that wants a tap.
#pragma once
#include "level/InteractionType.h"
#include "level/LevelScene.h"

class Manager;
class PlayerWorker;
class SpawnedBox;
class Worker;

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
  T& Create(std::string_view model, const Spot& spot, const ModelSlots& look);
  Worker& CreateWorker(const Spot& spot);
  const Spot& NextSpot();

  Ref<Manager> manager;

 private:
  Routine<> OpenByItself(Ref<SpawnedBox> box);

  LevelPlan::Workers plan;
  std::vector<InteractionType> workerInteractions;
  size_t nextSpot = 0;
  int hired = 0;
  std::vector<Ref<SpawnedBox>> boxes;
};
