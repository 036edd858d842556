// The tree of all scene objects, and their steps in each frame.
#pragma once
#include "engine/base/Run.h"
#include "engine/objects/SceneObject.h"

class Scene {
 public:
  Scene();
  ~Scene();  // ends like a killed process: no object hears of it
  static Scene& Get();

  SceneObject& Root() { return root; }
  Container& Services() { return services; }  // given to the Construct of new components

  // The orderly end: every object hears OnDestroy.
  void DestroyAll();

 private:
  friend class SceneObject;
  friend class Component;
  friend class Instantiation;
  using StepList = std::vector<Component*>;

  void RunSteps(StepList& list, void (Component::*step)());
  void Enlist(Component& component);
  void Delist(Component& component);
  void Create(Component& component);
  void CleanUp();
  static void Delete(SceneObject& object);

  Container services;
  SceneObject root{"scene"};
  StepList frame, lateFrame, physics;
  std::vector<Ref<Component>> fresh;  // became active and wait for their first-frame step
  std::vector<Ref<SceneObject>> destroyed;
  std::vector<std::vector<Component*>*> instantiations;
};

// While it stands, new components wait for their creation step, so that a template's parts are all there and
// bound when the first of them wakes.
class Instantiation {
 public:
  Instantiation();
  ~Instantiation() noexcept(false);
  Instantiation(const Instantiation&) = delete;
  void Abandon() { waiting.clear(); }  // the new components never wake; for trying templates out

 private:
  std::vector<Component*> waiting;
};

// For components of which the scene has one: it publishes itself for as long as it lives.
//
//   class Hud : public Component, public Published<Hud> {};   Hud::Get()->Refresh();
template <class T>
class Published {
 public:
  static T* Get() {
    auto* instance = static_cast<T*>(Run::Get<Slot>().instance);
    if constexpr (std::is_base_of_v<Object, T>) {
      if (instance && !instance->Object::IsAlive()) return nullptr;
    }
    return instance;
  }

 protected:
  Published() { Run::Get<Slot>().instance = this; }
  ~Published() { Unpublish(); }
  void Unpublish() {
    if (Run::IsOn() && Run::Get<Slot>().instance == this) Run::Get<Slot>().instance = nullptr;
  }

 private:
  struct Slot {
    Published* instance = nullptr;
  };
};
