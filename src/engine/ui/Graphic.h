// What an element shows: a text, a picture, a bar. An element shows its graphics in their order, then what
// stands in it.
#pragma once
#include <optional>

#include "engine/objects/Component.h"

class Graphic : public Component {
 public:
  // The width it would like (axis 0), and the height (1) once the element's width is settled. None: the
  // element is as large as what stands in it.
  virtual std::optional<float> Measure(int) { return {}; }
  virtual bool CanShrink() const { return false; }  // gives up width when its row is too full
};
