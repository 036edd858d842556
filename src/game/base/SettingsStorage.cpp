#include "game/base/SettingsStorage.h"

#include "engine/content/Content.h"
#include "engine/render/ModelReference.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/RunningLevel.h"

SettingsStorage& SettingsStorage::Get() { return Run::Get<SettingsStorage>(); }

static auto LoadModel(const std::string& address) { return Content::Get().Load<ModelReference>(address); }

std::shared_ptr<const ModelReference> SettingsStorage::GetCustomerBox() const {
  return LoadModel(OnlyRow().CustomerBoxPath);
}

std::shared_ptr<const ModelReference> SettingsStorage::GetWorkerBox() const {
  auto* level = RunningLevel::Get().Data();
  if (level && !level->workerPrefabOverride.empty()) {
    if (auto box = LoadModel(level->workerPrefabOverride)) return box;
  }
  return LoadModel(OnlyRow().WorkerBoxPath);
}

SpriteRef SettingsStorage::GetBacgroundBySlot(int slot) const {
  auto& row = OnlyRow();
  const std::string* keys[] = {&row.HeadBackgroundBundle, &row.BodyBackgroundBundle,
                               &row.HandBackgroundBundle, &row.DecorationBackgroundBundle};
  if (slot < 1 || slot > 4 || keys[slot - 1]->empty()) return nullptr;
  return Content::Get().Load<Sprite>(*keys[slot - 1]);
}
