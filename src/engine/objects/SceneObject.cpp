#include "engine/objects/SceneObject.h"

#include <algorithm>

#include "engine/objects/Scene.h"

SceneObject::~SceneObject() {
  for (auto* child : children) delete child;
  for (auto& component : components) component->Leave();
}

void SceneObject::Adopt(SceneObject& child) {
  child.parent = this;
  children.push_back(&child);
  child.OnParentChanged();
  child.ForgetWorld();
  child.UpdateActivity();
  OnChildrenChanged();
}

void SceneObject::SetParent(SceneObject& newParent, bool keepsPlace) {
  if (parent == &newParent) return;
  Transform place = World();
  Quaternion facing = WorldTurn();
  std::erase(parent->children, this);
  parent->OnChildrenChanged();
  newParent.Adopt(*this);
  if (!keepsPlace) return;

  Transform local = newParent.World().Inverse() * place;
  SetScale({local.x.Length(), local.y.Length(), local.z.Length()});
  SetTurn(newParent.WorldTurn().Inverse() * facing);
  SetPosition(local.origin - RestingPlace());
}

size_t SceneObject::SiblingIndex() const {
  return size_t(std::ranges::find(parent->children, this) - parent->children.begin());
}

void SceneObject::SetSiblingIndex(size_t index) {
  auto& siblings = parent->children;
  std::erase(siblings, this);
  siblings.insert(siblings.begin() + std::ptrdiff_t(std::min(index, siblings.size())), this);
  parent->OnChildrenChanged();
}

void SceneObject::BringToFront() {
  auto& siblings = parent->children;
  if (siblings.back() != this) SetSiblingIndex(siblings.size() - 1);
}

SceneObject* SceneObject::FindObject(std::string_view wanted) {
  if (name == wanted) return this;
  for (auto* child : children) {
    if (auto* found = child->FindObject(wanted)) return found;
  }
  return nullptr;
}

Component& SceneObject::Attach(std::shared_ptr<Component> component, const ComponentType& type) {
  auto& attached = *components.emplace_back(std::move(component));
  attached.owner = this;
  attached.type = &type;
  Scene::Get().Create(attached);
  return attached;
}

void SceneObject::SetActive(bool active) {
  if (isActive == active) return;
  isActive = active;
  UpdateActivity();
  if (parent) parent->OnChildrenChanged();
}

void SceneObject::UpdateActivity() {
  bool active = isActive && (!parent || parent->isActiveInTree);
  if (isActiveInTree == active) return;
  isActiveInTree = active;
  OnActiveChanged();
  for (size_t i = 0; i < components.size(); ++i) {  // a component may add others
    if (!active) components[i]->routines.StopAll();
    components[i]->UpdateActivity();
  }
  for (size_t i = 0; i < children.size(); ++i) children[i]->UpdateActivity();
}

void SceneObject::Destroy() {
  if (isBeingDestroyed) return;
  isBeingDestroyed = true;
  Scene::Get().destroyed.push_back(this);
  if (parent) parent->OnChildrenChanged();
}

void SceneObject::DestroyChildren() {
  for (auto* child : children) child->Destroy();
}

void SceneObject::Retire() {
  for (size_t i = 0; i < children.size(); ++i) children[i]->Retire();  // one may add others as it goes
  for (size_t i = 0; i < components.size(); ++i) components[i]->Retire();
}

void SceneObject::AbandonRoutines() {
  for (auto* child : children) child->AbandonRoutines();
  for (auto& component : components) component->routines.AbandonAll();
}

void SceneObject::SetPosition(Vector3 value) {
  position = value;
  ForgetWorld();
}
void SceneObject::SetTurn(Quaternion value) {
  turn = value;
  ForgetWorld();
}
void SceneObject::SetScale(Vector3 value) {
  scale = value;
  ForgetWorld();
}
Quaternion SceneObject::WorldTurn() const { return parent ? parent->WorldTurn() * turn : turn; }
void SceneObject::SetWorldPosition(Vector3 value) {
  SetPosition((parent ? parent->World().Inverse() * value : value) - RestingPlace());
}

const Transform& SceneObject::World() const {
  if (!isWorldKnown) {
    auto local = Transform::Of(RestingPlace() + position, turn, scale);
    world = parent ? parent->World() * local : local;
    isWorldKnown = true;
  }
  return world;
}

void SceneObject::ForgetWorld() {
  if (!isWorldKnown) return;  // then nothing below knows it either
  isWorldKnown = false;
  for (auto* child : children) child->ForgetWorld();
}
