// A node of the scene: a place in the tree and in space, and the components that give it life. Parents own
// their children. A destroyed object stays readable until the frame ends; then it is gone and every Ref to it
// reads empty.
#pragma once
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/objects/Component.h"

class SceneObject : public Object {
 public:
  explicit SceneObject(std::string name) : name(std::move(name)) {}
  ~SceneObject() override;

  std::string name;

  // Tree
  SceneObject* Parent() const { return parent; }
  const std::vector<SceneObject*>& Children() const { return children; }
  template <class T = SceneObject, class... A>
  T& AddChild(std::string childName, A&&... given) {
    auto* child = new T(std::move(childName), std::forward<A>(given)...);
    Adopt(*child);
    return *child;
  }
  void SetParent(SceneObject& newParent, bool keepsPlace = false);
  size_t SiblingIndex() const;
  void SetSiblingIndex(size_t index);
  void BringToFront();                               // the last of its siblings lies over the others
  SceneObject* FindObject(std::string_view wanted);  // this or the first one below with that name

  // Components
  template <class T>
  T& Add() {
    return static_cast<T&>(Attach(std::make_shared<T>(), ComponentTypeOf<T>()));
  }
  Component& Attach(std::shared_ptr<Component> component, const ComponentType& type);
  const std::vector<std::shared_ptr<Component>>& Components() const { return components; }
  // The object itself, or its first component, as a T; a class or an interface.
  template <class T>
  T* Find() {
    if constexpr (!std::is_base_of_v<Component, T>) {  // else the object can't be one
      if (auto* self = dynamic_cast<T*>(this)) return self;
    }
    for (auto& component : components) {
      if (auto* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
  }
  template <class T>
  T* FindAbove() {
    for (auto* object = this; object; object = object->parent) {
      if (auto* found = object->Find<T>()) return found;
    }
    return nullptr;
  }
  template <class T>
  T* FindBelow() {
    if (auto* found = Find<T>()) return found;
    for (auto* child : children) {
      if (auto* found = child->FindBelow<T>()) return found;
    }
    return nullptr;
  }
  template <class T>
  void CollectBelow(std::vector<T*>& all) {
    for (auto& component : components) {
      if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    }
    for (auto* child : children) child->CollectBelow(all);
  }

  // Life
  bool IsActive() const { return isActive; }  // its own flag
  bool IsActiveInTree() const { return isActiveInTree; }
  void SetActive(bool active);
  void Destroy();
  void DestroyChildren();
  bool IsBeingDestroyed() const {  // itself or with what it stands in
    return isBeingDestroyed || (parent && parent->IsBeingDestroyed());
  }

  // Space, relative to the parent
  Vector3 Position() const { return position; }
  Quaternion Turn() const { return turn; }
  Vector3 Scale() const { return scale; }
  void SetPosition(Vector3 value);
  void SetTurn(Quaternion value);
  void SetScale(Vector3 value);
  const Transform& World() const;
  Vector3 WorldPosition() const { return World().origin; }
  Quaternion WorldTurn() const;
  void SetWorldPosition(Vector3 value);

 protected:
  virtual void OnChildrenChanged() {}
  virtual void OnParentChanged() {}
  virtual void OnActiveChanged() {}
  // Where the object rests in its parent; its position counts from there. Tell of changes with ForgetWorld.
  virtual Vector3 RestingPlace() const { return {}; }
  void ForgetWorld();

 private:
  friend class Scene;
  friend class Component;
  void Adopt(SceneObject& child);
  void UpdateActivity();
  void Retire();
  void AbandonRoutines();

  SceneObject* parent = nullptr;
  std::vector<SceneObject*> children;
  std::vector<std::shared_ptr<Component>> components;
  bool isActive = true, isActiveInTree = false, isBeingDestroyed = false;

  Vector3 position, scale{1, 1, 1};
  Quaternion turn;
  mutable Transform world;
  mutable bool isWorldKnown = false;
};

template <class T>
void Map(Archive& archive, Ref<T>& field) {
  auto take = [](void* field, SceneObject& object) {
    auto* found = object.Find<T>();
    if (found) *static_cast<Ref<T>*>(field) = found;
    return found != nullptr;
  };
  archive.Reference({&field, take, &typeid(T), false});
}
template <class T>
void Map(Archive& archive, std::vector<Ref<T>>& field) {
  auto take = [](void* field, SceneObject& object) {
    auto* found = object.Find<T>();
    if (found) static_cast<std::vector<Ref<T>>*>(field)->push_back(found);
    return found != nullptr;
  };
  archive.Reference({&field, take, &typeid(T), true});
}
