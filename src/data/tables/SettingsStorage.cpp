#include "data/tables/SettingsStorage.h"

#include "data/neighbours/RunningLevel.h"
#include "data/tables/LevelStorage.h"
#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/render/ModelView.h"

SettingsStorage& SettingsStorage::Get() { return Run::Get<SettingsStorage>(); }

static SceneObject* CreateOnLevel(const std::string& address) {
  auto* view = ModelView::Create(address, Scene::Get().Root());
  return view ? &view->Owner() : nullptr;
}

SceneObject* SettingsStorage::GetCustomerBox() const { return CreateOnLevel(OnlyRow().CustomerBoxPath); }

SceneObject* SettingsStorage::GetWorkerBox() const {
  auto* level = RunningLevel::Get().Data();
  if (level && !level->workerPrefabOverride.empty()) {
    if (auto* box = CreateOnLevel(level->workerPrefabOverride)) return box;
  }
  return CreateOnLevel(OnlyRow().WorkerBoxPath);
}

SpriteRef SettingsStorage::GetBacgroundBySlot(int slot) const {
  auto& row = OnlyRow();
  const std::string* keys[] = {&row.HeadBackgroundBundle, &row.BodyBackgroundBundle,
                               &row.HandBackgroundBundle, &row.DecorationBackgroundBundle};
  if (slot < 1 || slot > 4 || keys[slot - 1]->empty()) return nullptr;
  return Content::Get().Load<Sprite>(*keys[slot - 1]);
}
