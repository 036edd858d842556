// Operations are the methods that templates call by name, for presses, drags and moments of an animation.
// They take nothing, a number, a text, or the place of the finger.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Fields.h"
#include "engine/base/Geometry.h"
#include "engine/tasks/Routine.h"

struct OperationCall {
  std::string argument;  // as written in the template: Skip(4)
  Vector2 finger;        // in canvas units
};

class OperationList {
 public:
  explicit OperationList(std::string_view wanted) : wanted(wanted) {}

  // A method may return a routine, which then runs on the component, or a task, which runs on its own.
  template <class O, class R, class C, class... A>
  void operator()(const char* name, O* object, R (C::*method)(A...)) {
    if (name != wanted) return;
    found = [object, method](const OperationCall& call) {
      if constexpr (std::is_same_v<R, Routine<>>) {
        object->StartRoutine((object->*method)(Argument<std::decay_t<A>>(call)...));
      } else {
        (void)(object->*method)(Argument<std::decay_t<A>>(call)...);
      }
    };
  }

  std::function<void(const OperationCall&)> found;

 private:
  template <class A>
  static A Argument(const OperationCall& call) {
    if constexpr (std::is_same_v<A, Vector2>) {
      return call.finger;
    } else if constexpr (std::is_same_v<A, std::string>) {
      return call.argument;
    } else if constexpr (std::is_floating_point_v<A>) {
      return A(std::strtod(call.argument.c_str(), nullptr));
    } else {
      return A(std::strtol(call.argument.c_str(), nullptr, 10));
    }
  }
  std::string_view wanted;
};

class SceneObject;

// An operation as templates write it, such as "Skip(4)": that of the nearest component that has it, on the
// object or above. Empty if there is none. Call it at once; the component lives its own life.
std::function<void(Vector2 finger)> FindOperation(SceneObject& object, std::string_view call);

template <class T>
concept HasOperations = requires(T& object, OperationList& list) { object.Operations(list); };

#define OPERATION_AGAIN() OPERATION_ONE
#define OPERATION_ONE(method, ...)                                     \
  list(#method, this, &std::remove_pointer_t<decltype(this)>::method); \
  __VA_OPT__(OPERATION_AGAIN VISIT_PARENTHESES(__VA_ARGS__))
#define LIST_OPERATIONS(...) VISIT_2(VISIT_2(VISIT_2(VISIT_2(OPERATION_ONE(__VA_ARGS__)))))
#define OPERATIONS(...) \
  void Operations(OperationList& list) { LIST_OPERATIONS(__VA_ARGS__) }
