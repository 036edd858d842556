// What an element shows: a text, a picture, a bar. An element shows its graphics in their order, then what
// stands in it.
#pragma once
#include <optional>

#include "engine/base/Geometry.h"
#include "engine/objects/Component.h"

class Canvas;
class Element;

// How the picture below wants its texts, such as a button's art.
struct TextGround {
  std::optional<Colour> outline{};  // in place of the text's own
  std::optional<Colour> plain{};    // the colour of texts, which then have no outline
};

class Graphic : public Component {
 public:
  Element& Host() const;  // graphics stand on elements only

  // The width it would like (axis 0), and the height (1) once the element's width is settled. None: the
  // element is as large as what stands in it.
  virtual std::optional<float> Measure(int) { return {}; }
  virtual bool CanShrink() const { return false; }  // gives up width when its row is too full

  // Whether its element, if that catches touches at all, does so at this point of it.
  virtual bool CatchesAt(Vector2) const { return true; }

  virtual void Draw(Canvas&, const TextGround&) {}
  virtual const TextGround* Ground() const { return nullptr; }  // for texts that stand on it
};
