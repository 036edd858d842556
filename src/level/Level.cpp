#include "level/Level.h"

#include "game/level/LevelHelper.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/Restaurant.h"
#include "level/benches/UpgradeManager.h"
#include "level/street/Street.h"
#include "sound/SoundsManager.h"

Level& Level::Build(std::shared_ptr<const LevelPlan> plan) {
  auto& object = Scene::Get().Root().AddChild(plan->name);
  auto& level = object.Add<Level>();
  level.id = plan->id;
  auto& scene = object.Add<LevelScene>();
  scene.Show(std::move(plan));
  level.manager = &BuildRestaurant(scene);
  BuildStreet(scene);
  return level;
}

void Level::Init() {
  manager->Init();
  if (auto* data = Data()) UpgradeManager::Get().Init(*data);
  LevelNews::Get().levelOpened.Raise(*manager);
  SoundsManager::Get().PlayLoopingAmbient(id, 1);
}

void Level::OnDestroy() { SoundsManager::Get().StopLoopingAmbient(1); }

const LevelData* Level::Data() { return LevelStorage::Get().GetObjectByID(id); }

int Level::currentProgress() const { return manager->GetTablesLevelSum(); }
int Level::maxProgress() const {
  return LevelHelper::Get().GetMaxBenchLevel() * int(manager->benches.size());
}
