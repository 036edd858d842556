#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Time.h"
#include "engine/input/Touchable.h"
#include "engine/input/Touches.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/ScrollBar.h"

COMPONENT(ScrollView)

namespace {

constexpr double kFlickSeconds = .1;     // how much of a finger's way tells its speed
constexpr double kShortestFlick = .008;  // of two places told at once
constexpr float kFastest = 9000;         // units per second
constexpr float kCatchSpeed = 60;        // a view this fast is stopped by a finger, which then clicks nothing
constexpr float kWheelNotch = 240;

}  // namespace

Element& ScrollView::Host() const { return ElementOf(*this); }

void ScrollView::OnCreate() {
  auto& element = Host();
  element.catchesTouches = true;
  (isHorizontal ? element.cutsSides : element.cutsTopAndBottom) = true;

  touchable = &Touchable::Of(element);
  touchable->touched.Subscribe(this, [this](const Touch& touch) { TouchView(touch); });
  touchable->dragBegan.Subscribe(this, [this](const Touch& touch) { BeginDrag(touch); });
  touchable->dragged.Subscribe(this, [this](const Touch& touch) { Drag(touch); });
  touchable->dragEnded.Subscribe(this, [this](const Touch& touch) { EndDrag(touch); });
  if (isHorizontal) return;  // the wheel belongs to the list around it
  touchable->wheelTurned.Subscribe(this, [this](float notches) { TurnWheel(notches); });
}

void ScrollView::OnDisable() { Stop(); }

float ScrollView::ViewLength() const { return Host().Size()[Axis()]; }

float ScrollView::FingerAt(Vector2 pixel) const {
  return Host().FromCanvas(pixel * (1 / ScreenRoot::Get().PixelsPerUnit()))[Axis()];
}

void ScrollView::TouchView(const Touch& touch) {
  MeasureEnds();  // says whether a finger can scroll at all
  bool isFast = flight.IsRunning() || std::abs(motion.velocity) > kCatchSpeed;
  if (isLocked || !isFast) return;
  Stop();
  Touches::Get().BeginDrag(touch.finger, *touchable);
}

void ScrollView::Stop() {
  flight.Stop();
  motion.velocity = 0;
  motion.rest.reset();
}

void ScrollView::BeginDrag(const Touch& touch) {
  Stop();
  MeasureEnds();
  isHeld = true;
  float end = std::clamp(motion.position, motion.least, motion.most);
  // It follows from where the trembling ended, which between two long frames may be far back.
  Vector2 way = touch.position - touch.start;
  float trembling = way.Length() > 0 ? std::min(1.f, Touches::Get().dragDistance / way.Length()) : 0;
  grabbed = FingerAt(touch.start + way * trembling) + end +
            ScrollMotion::Unstretch(motion.position - end, ViewLength());
  samples = {{touch.time, FingerAt(touch.position)}};
}

void ScrollView::Drag(const Touch& touch) {
  if (!isHeld) return;
  float finger = FingerAt(touch.position);
  ForgetOldSamples(touch.time);
  samples.push_back({touch.time, finger});
  float wanted = grabbed - finger;
  float end = std::clamp(wanted, motion.least, motion.most);
  motion.position = ends == Elastic ? end + ScrollMotion::Stretch(wanted - end, ViewLength()) : end;
}

void ScrollView::ForgetOldSamples(double now) {
  std::erase_if(samples, [now](auto& sample) { return sample.time < now - kFlickSeconds; });
}

void ScrollView::EndDrag(const Touch& touch) {
  if (!std::exchange(isHeld, false)) return;
  ForgetOldSamples(touch.time);
  if (samples.size() > 1) {
    float way = samples.front().finger - samples.back().finger;
    double seconds = std::max(touch.time - samples.front().time, kShortestFlick);
    motion.velocity = std::clamp(way / float(seconds), -kFastest, kFastest);
  }
  dragEnded.Raise(touch);
}

void ScrollView::TurnWheel(float notches) {
  if (isLocked || isHeld) return;
  flight.Stop();
  MeasureEnds();
  float from = motion.rest.value_or(motion.position);
  motion.rest = std::clamp(from - notches * kWheelNotch, motion.least, motion.most);
}

void ScrollView::SetOffset(float offset) {
  Stop();
  Measure();
  motion.position = std::clamp(offset, motion.least, motion.most);
}

Tween& ScrollView::ScrollTo(float offset, float seconds, const Curve& ease) {
  return ScrollTo([offset] { return offset; }, seconds, ease);
}

Tween& ScrollView::ScrollTo(std::function<float()> target, float seconds, const Curve& ease) {
  Stop();
  flightStart = motion.position;
  flight = Tween(this);
  return flight.InRealTime().Over(seconds, ease, [this, target = std::move(target)](float share) {
    motion.position = Mix(flightStart, std::clamp(target(), motion.least, motion.most), share);
  });
}

float ScrollView::PlaceOf(const Element& inside) const {
  float place = 0;
  for (auto* element = &inside; element != &Host(); element = element->ParentElement())
    place += element->Place()[Axis()];
  return place;
}

void ScrollView::Measure() {
  Host().Rebuild();
  MeasureEnds();
}

void ScrollView::KeepPlace(float by) {
  motion.position += by;
  motion.most += by;
  shownOffset += by;
  ShiftContent();
  grabbed += by;
  flightStart += by;
  if (motion.rest) *motion.rest += by;
}

void ScrollView::MeasureEnds() {
  motion.least = ends == Endless ? -INFINITY : 0;
  motion.most = ends == Endless ? INFINITY : std::max(0.f, Host().ContentSize()[Axis()] - ViewLength());
  motion.isElastic = ends == Elastic;

  // With nothing to scroll, fingers belong to the list around it, or to buttons although they tremble.
  bool canScroll = !isLocked && motion.most > motion.least;
  auto axis = isHorizontal ? Touchable::Axis::Horizontal : Touchable::Axis::Vertical;
  touchable->dragAxis = canScroll ? axis : Touchable::Axis::None;
}

void ScrollView::OnLateFrame() {
  MeasureEnds();
  if (isLocked) isHeld = false;  // the finger that moves it loses it
  if (!isHeld && !flight.IsRunning()) motion.Advance(Time::RealDelta());
  Show();
}

void ScrollView::ShiftContent() {
  Host().ShiftContent(isHorizontal ? Vector2{-shownOffset, 0} : Vector2{0, -shownOffset});
}

void ScrollView::Show() {
  float length = ViewLength();
  if (hasBar && !bar && IsMoving() && ends != Endless) bar = &ScrollBar::AddTo(Host(), isHorizontal);
  if (std::exchange(shownOffset, motion.position) != motion.position) {
    ShiftContent();
    scrolled.Raise();
  }
  float whole = motion.most + length;
  if (bar && whole > 0) bar->Show(shownOffset / whole, length / whole, IsMoving());
}
