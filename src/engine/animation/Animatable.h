// What clips can move: an element of a window, a model's parts. Its properties have names and are plain
// numbers.
#pragma once
#include <functional>
#include <optional>
#include <string_view>

class Animator;

class Animatable {
 public:
  struct Property {
    std::function<void(float)> set;
    float rest = 0;  // while no clip moves it
  };

  virtual ~Animatable() = default;
  virtual std::optional<Property> FindProperty(std::string_view name) = 0;
  virtual void OnAnimated() {}  // after a frame's properties have been set
  // What nobody may look at for long answers true: its properties are set when it calls the animator's Show.
  virtual bool WaitsForLook(Animator&) { return false; }
};
