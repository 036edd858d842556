// A restaurant at work, without the rest of the game: a new player's unless the test says otherwise. Guests
// come once the terms are accepted.
#pragma once
#include "TestHome.h"
#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/render/ModelLibrary.h"
#include "engine/tasks/Loop.h"
#include "game/GameTables.h"
#include "game/LoadViewTables.h"
#include "game/PlayerRecords.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/LevelStorage.h"
#include "level/Level.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"

// All of a kind in the scene.
template <class T>
std::vector<T*> AllOf() {
  std::vector<T*> all;
  Scene::Get().Root().CollectBelow(all);
  return all;
}

struct TestRestaurant {
  explicit TestRestaurant(int level = 1, bool hasGuests = true) {
    Load();
    auto& player = PlayerUserStorage::Get();
    player.GetData().level = level;
    player.UpdateItem(player.GetData());
    if (hasGuests) player.AcceptLicense();
    Open();
  }
  void KillAndRestart() {
    home.Restart();
    Load();
    Open();
  }
  void Wait(double seconds, double frame = 0.05) {
    for (double left = seconds; left > 1e-6; left -= frame) Loop::Frame(std::min(frame, left));
  }
  // With all the money it takes; the crates are opened too.
  void Build(int bench, int level) {
    LevelHelper::Get().AddMoney(1e30);
    auto& wanted = *manager->benches[size_t(bench)];
    if (!wanted.isOpened()) wanted.Install();
    while (wanted.Lvl() < level) wanted.Upgrade();
    if (wanted.HaveBoxes()) wanted.OnBoxClick();
  }

  // The row of its level, to change.
  static LevelData& Rules() {
    return *LevelStorage::Get().RowToChange(LevelHelper::Get().GetCurrentLevel()->id);
  }

  TestHome home;
  Manager* manager = nullptr;

 private:
  void Load() {
    ModelLibrary::Get().LoadAll(Content::Get());
    InitDeployStorages();
    LoadViewTables();
    InitUserStorages();
  }
  void Open() {
    LevelHelper::Get().Init();
    auto& level = Level::Build(Content::Get().Load<LevelPlan>(LevelHelper::Get().GetCurrentLevel()->path));
    level.Init();
    manager = &level.GetManager();
  }
};
