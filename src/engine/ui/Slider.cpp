#include "engine/ui/Slider.h"

#include <algorithm>

#include "engine/input/Touchable.h"
#include "engine/ui/Element.h"
#include "engine/ui/ScreenRoot.h"

COMPONENT(Slider)

static constexpr float kReach = 30;  // the knob is higher than the bar, and a finger higher than both

void Slider::OnCreate() {
  bar = Owner().Find<Bar>();
  value = Mix(least, most, bar->fill);
  value.Subscribe(this, [this](float now) { bar->fill = most > least ? (now - least) / (most - least) : 0; });

  ElementOf(*this).touchReach = kReach;
  auto& touchable = Touchable::Of(Owner());
  touchable.dragAxis = Touchable::Axis::Horizontal;  // up and down the finger moves the list behind
  touchable.clicked.Subscribe(this, [this](const Touch& touch) { Follow(touch); });
  touchable.dragged.Subscribe(this, [this](const Touch& touch) { Follow(touch); });
}

void Slider::Follow(const Touch& touch) {
  auto& element = ElementOf(*this);
  float x = element.FromCanvas(touch.position * (1 / ScreenRoot::Get().PixelsPerUnit())).x;
  float share = std::clamp(bar->ShareAt(x), 0.f, 1.f);
  value = Mix(least, most, share);
}
