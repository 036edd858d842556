// What a scene object can do is the work of its components. A component overrides the steps it needs:
//
//   class Oven : public Component {
//    public:
//     void OnEnable() override { StartRoutine(Bake()); }   // hiding the oven ends the routine
//     FIELDS(bakeSeconds, label)   // set by the template
//     OPERATIONS(Open)             // called by the template's presses and animations
//   };
//
// and names itself in its source file, COMPONENT(Oven), so that templates can use it. A class from which
// others derive writes SHARED_FIELDS(Component, …) and SHARED_OPERATIONS(Component, …) with its own base:
// these count whatever the derived ones name.
#pragma once
#include <memory>
#include <string_view>
#include <typeinfo>

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/container/Container.h"
#include "engine/objects/Operations.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Routine.h"

class SceneObject;
struct ComponentType;

// Its own tasks keep a destroyed component in memory until they are over.
class Component : public Object, public Subscriber, public std::enable_shared_from_this<Component> {
 public:
  // In the order of a life. What a component needs of the container is given to its method Construct before
  // OnCreate.
  virtual void OnCreate() {}      // inside the instantiating call, all fields set
  virtual void OnEnable() {}      // each time it becomes active
  virtual void OnFirstFrame() {}  // before its first frame
  virtual void OnPhysics() {}     // at a fixed pace
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}  // after all movement
  virtual void OnDisable() {}
  virtual void OnDestroy() {}

  SceneObject& Owner() const {
    if (!owner) ThrowIsGone("component");
    return *owner;
  }
  const ComponentType& Type() const { return *type; }

  bool IsEnabled() const { return isEnabled; }
  void SetEnabled(bool enabled);
  bool IsActive() const;  // enabled, and its object is active with all above it

  // Runs the routine to its first wait. It ends with this component, and when the object is deactivated; on
  // an inactive object, such as a hidden element while its template is made, it doesn't begin.
  template <class R>
  RoutineHandle StartRoutine(R routine) {
    return CanStartRoutine() ? routines.Start(std::move(routine)) : RoutineHandle();
  }
  void StopRoutines() { routines.StopAll(); }

  virtual void SharedFields(Archive&) {}
  virtual void SharedOperations(OperationList&) {}

 private:
  friend class SceneObject;
  friend class Scene;
  bool CanStartRoutine() const;
  void Do(void (Component::*step)());
  void UpdateActivity();
  void Retire();
  void Leave();

  SceneObject* owner = nullptr;  // null when it is gone
  const ComponentType* type = nullptr;
  bool isEnabled = true, isCreated = false, isRunning = false, hadFirstFrame = false;
  Routines routines;
};

// What the engine knows of a component's class.
struct ComponentType {
  std::string_view name;
  std::shared_ptr<Component> (*create)();
  void (*inject)(Component&, Container&);
  void (*fields)(Component&, Archive&);
  void (*operations)(Component&, OperationList&);
  bool hasFrame, hasLateFrame, hasPhysics;

  static const ComponentType* Find(std::string_view name);
  static std::vector<std::string_view> Names();
  static bool Register(std::string_view name, ComponentType& type);
};

template <class T>
ComponentType& ComponentTypeOf() {
  static ComponentType type{
      TypeName<T>(),
      []() -> std::shared_ptr<Component> { return std::make_shared<T>(); },
      [](Component& component, Container& container) { container.Inject(static_cast<T&>(component)); },
      [](Component& component, Archive& archive) {
        component.SharedFields(archive);
        if constexpr (HasFields<T>) static_cast<T&>(component).Fields(archive);
      },
      [](Component& component, OperationList& list) {
        component.SharedOperations(list);
        if constexpr (HasOperations<T>) static_cast<T&>(component).Operations(list);
      },
      !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>,
      !std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>,
      !std::is_same_v<decltype(&T::OnPhysics), void (Component::*)()>,
  };
  return type;
}

#define SHARED_FIELDS(Base, ...)                 \
  void SharedFields(Archive& archive) override { \
    Base::SharedFields(archive);                 \
    VISIT(__VA_ARGS__)                           \
  }
#define SHARED_OPERATIONS(Base, ...)                    \
  void SharedOperations(OperationList& list) override { \
    Base::SharedOperations(list);                       \
    LIST_OPERATIONS(__VA_ARGS__)                        \
  }

// Makes the class known to templates under its own name. Stands in the class's source file.
#define COMPONENT(Class)                                \
  [[maybe_unused]] static const bool is##Class##Known = \
      ComponentType::Register(#Class, ComponentTypeOf<Class>());
