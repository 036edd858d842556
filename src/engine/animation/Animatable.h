// What clips can move: an element of a window, a model's parts. Its properties have names and are plain
// numbers.
#pragma once
#include <functional>
#include <optional>
#include <string_view>

class Animatable {
 public:
  struct Property {
    std::function<void(float)> set;
    float rest = 0;  // while no clip moves it
  };

  virtual ~Animatable() = default;
  virtual std::optional<Property> FindProperty(std::string_view name) = 0;
  virtual void OnAnimated() {}  // after a frame's properties have been set
};
