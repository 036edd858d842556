#include "game/base/SettingsStorage.h"

#include "engine/content/Content.h"
#include "engine/render/ModelReference.h"

SettingsStorage& SettingsStorage::Get() { return Run::Get<SettingsStorage>(); }

static auto LoadModel(const std::string& address) { return Content::Get().Load<ModelReference>(address); }

std::shared_ptr<const ModelReference> SettingsStorage::GetCustomerBox() const {
  return LoadModel(OnlyRow().CustomerBoxPath);
}

std::shared_ptr<const ModelReference> SettingsStorage::GetWorkerBox(const std::string& levelsOwn) const {
  auto box = levelsOwn.empty() ? nullptr : LoadModel(levelsOwn);
  return box ? box : LoadModel(OnlyRow().WorkerBoxPath);
}

SpriteRef SettingsStorage::GetBacgroundBySlot(int slot) const {
  auto& row = OnlyRow();
  const std::string* keys[] = {&row.HeadBackgroundBundle, &row.BodyBackgroundBundle,
                               &row.HandBackgroundBundle, &row.DecorationBackgroundBundle};
  if (slot < 1 || slot > 4 || keys[slot - 1]->empty()) return nullptr;
  return Content::Get().Load<Sprite>(*keys[slot - 1]);
}
