#include "level/ClickManager.h"

#include <cmath>

#include "engine/input/Touchable.h"
#include "engine/render/CameraView.h"
#include "engine/render/ModelLibrary.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "level/LevelNews.h"
#include "ui/WindowController.h"

namespace {

constexpr float kPitch = 55, kDistance = 60;
constexpr float kTile = 1080 / 7.5f;  // canvas units: phones show 7.5 tiles across, tablets more

constexpr float kTapReach = 0.2f * kTile;  // a finger that goes further, or stays for longer, doesn't tap
constexpr double kTapSeconds = 0.3;
constexpr float kFollowsIn = 0.08f;  // seconds over which a finger's speed is measured

constexpr float kFlightSeconds = 0.3f, kFlightSpeed = 38;  // the shortest flight, and what long ones add
constexpr float kNear = 0.2f;                              // no flight is worth it
constexpr float kHudHeight = 175;                          // at the top of the screen

// Of the floor, from the front to the back of the screen.
float LengthOf(float canvasUnits) {
  return canvasUnits / kTile / std::sin(kPitch * kDegrees) * ModelLibrary::Get().Scale();
}

float ViewHeight() {
  auto& screen = ScreenRoot::Get();
  return screen.Pixels().y / screen.PixelsPerUnit();
}

}  // namespace

void ClickManager::OnCreate() {
  Owner().Add<CameraView>();
  Touches::Get().changed.Subscribe(this, [this](const Touch& touch) { Hear(touch); });
}

void ClickManager::Follow(const LevelPlan::Camera& followed) {
  limits = followed;
  position = limits.start.z * ModelLibrary::Get().Scale();
}

// Fingers

void ClickManager::Hear(const Touch& touch) {
  if (touch.finger != 0) return;
  if (touch.phase == Touch::Began) {
    if (touch.isOverElements) return;
    if (Disabled) return TakeFinger();
    pressedAt = touch.time;
    Press();
  } else if (isHeld && touch.phase == Touch::Moved) {
    if ((touch.position - touch.start).Length() > kTapReach * ScreenRoot::Get().PixelsPerUnit()) {
      TakeFinger();
      scrolledAt = Time::Now();
    }
    Pull(-LengthOf(touch.movement.y / ScreenRoot::Get().PixelsPerUnit()));
  } else if (isHeld) {
    isHeld = false;
    if (!isTap) glideLeft = InertionTime;
  }
}

void ClickManager::Press() {
  isHeld = isTap = true;
  glideLeft = speed = 0;
  pulled = positionBefore = position;
  LevelNews::Get().levelTouched.Raise();
}

// From whatever it has pressed: that won't be clicked.
void ClickManager::TakeFinger() {
  isTap = false;
  Touches::Get().BeginDrag(0, Touchable::Of(Owner()));
}

void ClickManager::Pull(float way) {
  if (TutorialHole::Get().IsTutorialHoleCut()) return;
  if (flight.IsRunning()) {
    if (isTap) return;
    flight.Stop();
    pulled = positionBefore = position;
  }
  pulled += way;
  position = std::clamp(pulled, least, most);
}

void ClickManager::MeasureSpeed(float seconds) {
  constexpr int kFramesPerSecond = 60;
  if (seconds <= 0) return;
  float fastest = MaxSpeed * kFramesPerSecond;
  float now = (position - std::exchange(positionBefore, position)) / seconds;
  speed = Mix(speed, std::clamp(now, -fastest, fastest), std::min(1.f, seconds / kFollowsIn));
}

void ClickManager::Glide(float seconds) {
  if (glideLeft <= 0) return;
  float room = speed > 0 ? most - position : position - least;
  float share = glideLeft / InertionTime;
  if (room < DeltaStop) share *= std::max(MinBoundForce, room / DeltaStop);
  position = std::clamp(position + speed * share * seconds, least, most);
  glideLeft -= seconds;
}

// Flights

Tween ClickManager::ShowPlace(Vector3 place) {
  float scale = ModelLibrary::Get().Scale();
  if (place.z < limits.back * scale || place.z > limits.front * scale) return {};
  return FlyTo(place.z - place.y / std::tan(kPitch * kDegrees));  // the floor that is seen behind it
}

Tween ClickManager::FlyTo(float place) {
  flight.Stop();
  FindEnds();
  flightEnd = std::clamp(place, least, most);
  float way = flightEnd - position;
  if (std::abs(way) < kNear) return {};
  glideLeft = 0;
  float seconds = kFlightSeconds + std::abs(way) / kFlightSpeed;
  return flight = Tween(this).InRealTime().To(&position, flightEnd, seconds, Ease::InOutQuad);
}

void ClickManager::TryMoveCameraByBubble(Element& bubble) { StartRoutine(MakeRoomFor(&bubble)); }

Routine<> ClickManager::MakeRoomFor(Ref<Element> bubble) {
  float seen = position;  // in this frame, though a flight may go on
  co_await EndOfFrame();  // it is laid out, and over its place
  if (!bubble) co_return;
  float top = bubble->ParentElement()->ToCanvas(bubble->Place()).y;  // at rest: it may still grow
  float furthest = seen - LengthOf(kHudHeight - top);                // else the HUD covers it
  bool isCovered = (flight.IsRunning() ? flightEnd : position) > furthest;
  if (isCovered && !Disabled) FlyTo(furthest);
}

bool ClickManager::IsSeen(Vector3 place) {
  constexpr float kTop = 300, kBottom = 600;  // canvas units
  auto& screen = ScreenRoot::Get();
  float y = screen.PointOver(place).y;
  return y > kTop && y < screen.Size().y - kBottom;
}

Spot ClickManager::OutOfSight(Spot spot) {
  constexpr float kBeside = 4, kPerson = 0.6f, kStreet = 14.5f;
  auto& screen = ScreenRoot::Get();
  float side = std::min(kStreet, screen.Pixels().x / screen.PixelsPerUnit() / kTile / 2 + kPerson);
  if (std::abs(spot.x) > kBeside) spot.x = std::copysign(std::max(std::abs(spot.x), side), spot.x);
  return spot;
}

// The camera

void ClickManager::FindEnds() {
  float scale = ModelLibrary::Get().Scale(), half = LengthOf(ViewHeight()) / 2;
  least = limits.back * scale + half;
  most = std::max(least, limits.front * scale - half);
}

void ClickManager::OnFrame() {
  FindEnds();
  if (isHeld) {
    MeasureSpeed(Time::RealDelta());
    if (isTap && Time::RealNow() - pressedAt >= kTapSeconds) TakeFinger();
  } else if (!flight.IsRunning()) {
    position = std::clamp(position, least, most);
    Glide(Time::RealDelta());
  }
  float scale = ModelLibrary::Get().Scale();
  Owner().Find<CameraView>()->height = ViewHeight() / kTile * scale;
  auto place = Camera::LookingAt({limits.start.x * scale, 0, position}, kPitch, 0, kDistance).place;
  Owner().SetPosition(place.origin);
  Owner().SetTurn(Quaternion::FromAxes(place.x, place.y, place.z));
}
