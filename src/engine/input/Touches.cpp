#include "engine/input/Touches.h"

#include <algorithm>

#include "engine/base/Lists.h"
#include "engine/base/Run.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"

namespace {

constexpr double kHoldDelay = 0.5, kHoldInterval = 0.1;

// How far the finger went along the axis, and across it.
std::pair<float, float> Along(Touchable::Axis axis, Vector2 way) {
  float x = std::abs(way.x), y = std::abs(way.y);
  if (axis == Touchable::Axis::Horizontal) return {x, y};
  if (axis == Touchable::Axis::Vertical) return {y, x};
  return {way.Length(), 0};
}

bool IsAmong(const std::vector<Ref<Touchable>>& all, Ref<Touchable> one) { return one && Contains(all, one); }

Ref<Touchable> TakerAmong(const std::vector<Ref<Touchable>>& under) {
  auto taker = std::ranges::find_if(under, [](auto& one) { return one && one->TakesPresses(); });
  return taker == under.end() ? Ref<Touchable>() : *taker;
}

}  // namespace

Touches& Touches::Get() { return Run::Get<Touches>(); }

Touches::Touches() {
  Loop::On(Step::Input, [this] { RepeatHolds(); });
  Application::Get().focusChanged.Subscribe(&subscriber, [this](bool hasFocus) {
    if (!hasFocus) CancelAll();
  });
}

std::shared_ptr<Touches::Contact> Touches::Find(int finger) const {
  auto found = std::ranges::find(contacts, finger, [](auto& contact) { return contact->touch.finger; });
  return found == contacts.end() ? nullptr : *found;
}

std::vector<Ref<Touchable>> Touches::TouchablesAt(Vector2 position) const {
  std::vector<Ref<Touchable>> all;
  SceneObject* object = elements ? elements->ObjectAt(position) : nullptr;
  if (!object && world) object = world->ObjectAt(position);
  for (; object; object = object->Parent()) {
    auto* touchable = object->Find<Touchable>();
    if (touchable && touchable->IsActive()) all.push_back(touchable);
  }
  return all;
}

bool Touches::IsInteractive(Touchable& touchable) const {
  return !touchable.IsResting() && (!elements || elements->IsInteractive(touchable.Owner()));
}

void Touches::Tell(Ref<Touchable> touchable, TouchEvent event, const Touch& touch) const {
  if (touchable && IsInteractive(*touchable)) ((*touchable).*event).Raise(touch);
}

void Touches::Press(int finger, Vector2 position, double time) {
  if (Find(finger)) End(finger, Touch::Cancelled, position, time);
  if (!hasMultiTouch && !contacts.empty()) return;

  auto contact = contacts.emplace_back(std::make_shared<Contact>());
  auto& touch = contact->touch;
  touch.finger = finger;
  touch.position = touch.start = position;
  touch.time = touch.startTime = time;
  touch.isOverElements = IsOverElements(position);
  contact->under = TouchablesAt(position);
  auto under = contact->under;
  for (auto& touchable : under) Tell(touchable, &Touchable::touched, touch);

  contact->isCaught = bool(contact->dragged);
  if (!contact->isCaught) {
    auto taker = TakerAmong(under);
    double seen = time - Time::RealDelta();  // a frame shows only at its end what has changed
    if (taker && !taker->IsResting(seen) && !IsSecondTap(taker, position, seen)) contact->pressed = taker;
    contact->holdsAt = time + kHoldDelay;
    SetOnPressed(*contact, true);
  }
  changed.Raise(touch);
}

void Touches::Move(int finger, Vector2 position, double time) {
  auto contact = Find(finger);
  if (!contact) return;
  Advance(contact->touch, Touch::Moved, position, time);
  if (!contact->dragged || contact->isCaught) LookForDrag(*contact);
  if (contact->dragged) {
    Tell(contact->dragged, &Touchable::dragged, contact->touch);
  } else if (contact->pressed) {
    SetOnPressed(*contact, IsAmong(TouchablesAt(position), contact->pressed));
  }
  changed.Raise(contact->touch);
}

void Touches::Lift(int finger, Vector2 position, double time) { End(finger, Touch::Ended, position, time); }

void Touches::CancelAll() {
  while (!contacts.empty()) {
    auto& touch = contacts.back()->touch;
    End(touch.finger, Touch::Cancelled, touch.position, Time::RealNow());
  }
}

void Touches::End(int finger, Touch::Phase phase, Vector2 position, double time) {
  auto contact = Find(finger);
  if (!contact) return;
  std::erase(contacts, contact);

  Advance(contact->touch, phase, position, time);
  if (contact->dragged) contact->dragged->dragEnded.Raise(contact->touch);
  auto pressed = contact->pressed;
  bool isClick = phase == Touch::Ended && !contact->wasHeld && IsAmong(TouchablesAt(position), pressed);
  SetOnPressed(*contact, false);
  if (isClick) {
    lastClick = {pressed, position, Time::RealNow()};  // also on a window that is closing already
    Tell(pressed, &Touchable::clicked, contact->touch);
  }
  changed.Raise(contact->touch);
}

// A finger that taps twice means what it tapped first, whatever has come up there since. If that is still
// there, the finger means what stands beside it.
bool Touches::IsSecondTap(Ref<Touchable> taker, Vector2 position, double time) const {
  if (taker->comesInTurn || taker == lastClick.taker) return false;
  if (time >= lastClick.time + Touchable::kSecondTap) return false;
  if ((position - lastClick.position).Length() >= 3 * dragDistance) return false;
  auto first = TakerAmong(TouchablesAt(lastClick.position));
  return !first || first != lastClick.taker;
}

void Touches::Advance(Touch& touch, Touch::Phase phase, Vector2 position, double time) const {
  touch.phase = phase;
  touch.movement = position - touch.position;
  touch.position = position;
  touch.time = time;
  touch.isOverElements = IsOverElements(position);
}

void Touches::SetOnPressed(Contact& contact, bool isOn) {
  if (contact.isOnPressed == isOn || !contact.pressed) return;
  if (isOn && !IsInteractive(*contact.pressed)) return;
  contact.isOnPressed = isOn;
  (isOn ? contact.pressed->pressed : contact.pressed->released).Raise(contact.touch);
}

void Touches::LookForDrag(Contact& contact) {
  Vector2 way = contact.touch.position - contact.touch.start;
  if (way.Length() <= dragDistance) return;
  // Whoever moves in the finger's main direction comes first; failing that, anybody who can follow at all.
  for (bool isMainDirection : {true, false}) {
    for (auto& touchable : contact.under) {
      if (!touchable || !touchable->TakesDrags() || !IsInteractive(*touchable)) continue;
      auto [along, across] = Along(touchable->dragAxis, way);
      if (along <= dragDistance || (isMainDirection && along < across)) continue;
      contact.isCaught = false;
      if (contact.dragged && contact.dragged != touchable) LetGoOf(*contact.dragged);
      return BeginDrag(contact.touch.finger, *touchable);
    }
  }
}

void Touches::BeginDrag(int finger, Touchable& touchable) {
  auto contact = Find(finger);
  auto isHeld = [&](auto& other) { return other->dragged == Ref(&touchable); };
  if (!contact || contact->dragged || std::ranges::any_of(contacts, isHeld))
    return;  // one finger drags a thing
  contact->dragged = &touchable;
  SetOnPressed(*contact, false);
  contact->pressed = {};
  touchable.dragBegan.Raise(contact->touch);
}

void Touches::RepeatHolds() {
  for (auto& contact : std::vector(contacts)) {
    if (!contact->isOnPressed || !contact->pressed || !contact->pressed->held.HasSubscribers()) continue;
    if (Time::RealNow() < contact->holdsAt) continue;
    contact->holdsAt = std::max(contact->holdsAt + kHoldInterval, Time::RealNow());
    contact->wasHeld = true;
    Tell(contact->pressed, &Touchable::held, contact->touch);
  }
}

void Touches::LetGoOf(Touchable& touchable) {
  for (auto& contact : std::vector(contacts)) {
    if (contact->dragged == Ref(&touchable)) {
      contact->dragged = {};
      touchable.dragEnded.Raise(contact->touch);
    }
    if (contact->pressed == Ref(&touchable)) {
      if (std::exchange(contact->isOnPressed, false)) touchable.released.Raise(contact->touch);
      contact->pressed = {};
    }
  }
}

void Touches::TurnWheel(Vector2 position, float notches) {
  for (auto& touchable : TouchablesAt(position)) {
    if (!touchable || !touchable->wheelTurned.HasSubscribers()) continue;
    if (IsInteractive(*touchable)) touchable->wheelTurned.Raise(notches);
    return;
  }
}
