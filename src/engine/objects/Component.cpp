#include "engine/objects/Component.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/base/Mistakes.h"
#include "engine/objects/Scene.h"

namespace {

std::map<std::string_view, ComponentType*>& Known() {
  static std::map<std::string_view, ComponentType*> known;
  return known;
}

}  // namespace

const ComponentType* ComponentType::Find(std::string_view name) {
  auto found = Known().find(name);
  return found == Known().end() ? nullptr : found->second;
}

std::vector<std::string_view> ComponentType::Names() {
  std::vector<std::string_view> names;
  for (auto& [name, type] : Known()) names.push_back(name);
  return names;
}

bool ComponentType::Register(std::string_view name, ComponentType& type) {
  type.name = name;
  return Known().emplace(name, &type).second;
}

bool Component::IsActive() const { return isEnabled && owner && owner->IsActiveInTree(); }

void Component::SetEnabled(bool enabled) {
  isEnabled = enabled;
  UpdateActivity();
}

bool Component::CanStartRoutine() const {
  if (owner && (owner->IsActiveInTree() || !isCreated)) return true;
  Log::Warning("{} on '{}' is not active: its routine was not started", type->name, owner ? owner->name : "");
  return false;
}

void Component::Do(void (Component::*step)()) {
  Mistakes::Contain(type->name, [&] { (this->*step)(); });
}

void Component::UpdateActivity() {
  if (!isCreated || isRunning == IsActive()) return;
  isRunning = !isRunning;
  if (isRunning) {
    Scene::Get().Enlist(*this);
    Do(&Component::OnEnable);
  } else {
    Scene::Get().Delist(*this);
    Do(&Component::OnDisable);
  }
}

void Component::Retire() {
  routines.StopAll();
  if (isCreated) Do(&Component::OnDestroy);
  EndSubscriptions();
}

void Component::Leave() {
  owner = nullptr;
  EndLife();
}
