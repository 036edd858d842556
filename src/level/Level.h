// The root of a loaded restaurant. LevelController loads it.
#pragma once
#include <memory>

#include "engine/objects/Scene.h"
#include "game/restaurants/RunningLevel.h"
#include "level/LevelPlan.h"

class Manager;

class Level : public Component, public Published<Level>, public RunningLevel {
 public:
  using Published<Level>::Get;  // null while no level is loaded

  // All that the plan describes stands there, but nothing is open and nobody at work.
  static Level& Build(std::shared_ptr<const LevelPlan> plan);
  void Init();  // brings it to life as the player left it

  int Id() override { return id; }
  const LevelData* Data() override;
  Manager& GetManager() const { return *manager; }

  // Of all benches together: their levels, and how far these can go.
  int currentProgress() const;
  int maxProgress() const;

  void OnDestroy() override;

 private:
  int id = 0;
  Ref<Manager> manager;
};
