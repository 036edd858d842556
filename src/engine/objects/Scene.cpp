#include "engine/objects/Scene.h"

#include <algorithm>

#include "engine/base/Mistakes.h"
#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"

Scene& Scene::Get() { return Run::Get<Scene>(); }

Scene::Scene() {
  root.isActiveInTree = true;
  Loop::On(Step::Physics, [this] { RunSteps(physics, &Component::OnPhysics); });
  Loop::On(Step::Update, [this] {
    for (auto& component : std::exchange(fresh, {})) {
      if (!component || !component->isRunning || std::exchange(component->hadFirstFrame, true)) continue;
      component->Do(&Component::OnFirstFrame);
    }
    RunSteps(frame, &Component::OnFrame);
  });
  Loop::On(Step::LateUpdate, [this] { RunSteps(lateFrame, &Component::OnLateFrame); });
  Loop::On(Step::CleanUp, [this] { CleanUp(); });
}

// Routines go first: what their frames still undo may concern any component.
Scene::~Scene() { root.AbandonRoutines(); }

void Scene::RunSteps(StepList& list, void (Component::*step)()) {
  // Components enlisted meanwhile wait for the next frame; those that left stand as empty places.
  for (size_t i = 0, count = list.size(); i < count; ++i) {
    if (list[i] && list[i]->hadFirstFrame) list[i]->Do(step);
  }
  std::erase(list, nullptr);
}

void Scene::Enlist(Component& component) {
  if (!component.hadFirstFrame) fresh.push_back(&component);
  auto& type = component.Type();
  if (type.hasFrame) frame.push_back(&component);
  if (type.hasLateFrame) lateFrame.push_back(&component);
  if (type.hasPhysics) physics.push_back(&component);
}

void Scene::Delist(Component& component) {
  for (auto* list : {&frame, &lateFrame, &physics}) std::ranges::replace(*list, &component, nullptr);
}

void Scene::Create(Component& component) {
  if (!instantiations.empty()) {
    instantiations.back()->push_back(&component);
    return;
  }
  Mistakes::Contain(component.Type().name, [&] {
    component.Type().inject(component, services);
    component.isCreated = true;
    component.OnCreate();
  });
  component.UpdateActivity();
}

void Scene::DestroyAll() {
  root.DestroyChildren();
  CleanUp();
}

void Scene::CleanUp() {
  while (!destroyed.empty()) {  // an object may destroy others as it goes
    for (auto& object : std::exchange(destroyed, {})) {
      if (object) Delete(*object);
    }
  }
}

void Scene::Delete(SceneObject& object) {
  object.isActive = false;
  object.UpdateActivity();
  object.Retire();
  std::erase(object.parent->children, &object);
  delete &object;
}

Instantiation::Instantiation() { Scene::Get().instantiations.push_back(&waiting); }

Instantiation::~Instantiation() noexcept(false) {
  auto& scene = Scene::Get();
  std::erase(scene.instantiations, &waiting);
  for (auto* component : waiting) scene.Create(*component);
}
