// Shows a text. Too long for its width, it shrinks, then breaks into lines; see TextLayout.h for tags.
#pragma once
#include <string>

#include "engine/render/canvas/TextLayout.h"
#include "engine/ui/Element.h"
#include "engine/ui/Graphic.h"

class Text : public Graphic {
 public:
  void SetText(std::string text);
  const std::string& GetText() const { return text; }
  void SetStyle(const TextStyle& style);  // the colours follow what it stands on, such as a button
  const TextStyle& GetStyle() const { return style; }
  void SetLeast(float share);                             // how small it gets before it breaks
  const TextLayout& GetLayout() const { return layout; }  // as it was last laid out

  std::optional<Colour> colour;  // in place of the style's
  std::optional<float> outline;  // its width, the same

  std::optional<float> Measure(int axis) override;
  bool CanShrink() const override { return true; }
  void Draw(Canvas& canvas, const TextGround& ground) override;

 private:
  void Changed();

  std::string text;
  TextStyle style;
  float least = .75f;
  float width = -1;  // on one line; -1: not measured
  TextLayout layout;
  std::string language;  // that it was measured in
  TextRoom room;         // that the layout was made for
};
