#include "data/tables/SettingsStorage.h"

#include "data/neighbours/LevelContent.h"
#include "data/neighbours/RunningLevel.h"
#include "data/tables/LevelStorage.h"

SceneObject* SettingsStorage::GetCustomerBox() const {
  return Upward<LevelContent>::Get().InstantiatePrefabSync(OnlyRow().CustomerBoxPath);
}

SceneObject* SettingsStorage::GetWorkerBox() const {
  auto& content = Upward<LevelContent>::Get();
  auto* level = Upward<RunningLevel>::Get().Data();
  if (level && !level->workerPrefabOverride.empty()) {
    if (auto* box = content.InstantiatePrefabSync(level->workerPrefabOverride)) return box;
  }
  return content.InstantiatePrefabSync(OnlyRow().WorkerBoxPath);
}

SpriteRef SettingsStorage::GetBacgroundBySlot(int slot) const {
  auto& row = OnlyRow();
  const std::string* keys[] = {&row.HeadBackgroundBundle, &row.BodyBackgroundBundle,
                               &row.HandBackgroundBundle, &row.DecorationBackgroundBundle};
  if (slot < 1 || slot > 4 || keys[slot - 1]->empty()) return nullptr;
  return Upward<LevelContent>::Get().GetSpriteSync(*keys[slot - 1]);
}
