#include "level/ClickManager.h"

#include <cmath>

#include "engine/input/Touchable.h"
#include "engine/render/CameraView.h"
#include "engine/render/ModelLibrary.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "level/LevelNews.h"

namespace {

constexpr float kPitch = 55, kDistance = 60;
constexpr float kTile = 1080 / 7.5f;  // canvas units: phones show 7.5 tiles across, tablets more

constexpr float kTapReach = 0.2f * kTile;  // a finger that goes further, or stays for longer, doesn't tap
constexpr double kTapSeconds = 0.3;
constexpr float kFollowsIn = 0.08f;  // seconds over which a finger's speed is measured
constexpr float kFastest = 9000;     // canvas units a second

constexpr float kFlightSeconds = 0.3f, kFlightSpeed = 3000;  // the shortest flight, and what long ones add
constexpr float kHudHeight = 175;                            // at the top of the screen

// Canvas units that a tile takes from the front to the back of the screen.
const float kUnitsPerTile = kTile * std::sin(kPitch * kDegrees);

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
  motion = {};
  motion.position = limits.start.z * kUnitsPerTile;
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
    if ((touch.position - touch.start).Length() > kTapReach * ScreenRoot::Get().PixelsPerUnit()) TakeFinger();
    Pull(-touch.movement.y / ScreenRoot::Get().PixelsPerUnit());
  } else if (isHeld) {
    isHeld = false;
    if (isTap) motion.velocity = 0;
  }
}

void ClickManager::Press() {
  isHeld = isTap = true;
  motion.velocity = 0;
  float end = std::clamp(motion.position, motion.least, motion.most);
  pulled = pulledBefore = end + ScrollMotion::Unstretch(motion.position - end, ViewHeight());
  LevelNews::Get().levelTouched.Raise();
}

// From whatever it has pressed: that won't be clicked.
void ClickManager::TakeFinger() {
  isTap = false;
  Touches::Get().BeginDrag(0, Touchable::Of(Owner()));
}

void ClickManager::Pull(float way) {
  if (flight.IsRunning()) {
    if (isTap) return;
    flight.Stop();
    pulled = pulledBefore = motion.position;
  }
  pulled += way;
  float end = std::clamp(pulled, motion.least, motion.most);
  motion.position = end + ScrollMotion::Stretch(pulled - end, ViewHeight());
}

void ClickManager::MeasureSpeed(float seconds) {
  if (seconds <= 0) return;
  float speed = (pulled - std::exchange(pulledBefore, pulled)) / seconds;
  motion.velocity =
      Mix(motion.velocity, std::clamp(speed, -kFastest, kFastest), std::min(1.f, seconds / kFollowsIn));
}

// Flights

Tween ClickManager::TryMoveCameraToObject(Vector3 place) {
  float shownFloor = place.z - place.y / std::tan(kPitch * kDegrees);  // behind the place
  return FlyTo(shownFloor / ModelLibrary::Get().Scale() * kUnitsPerTile);
}

Tween ClickManager::FlyTo(float position) {
  flight.Stop();
  if (Disabled) return {};
  FindEnds();
  position = std::clamp(position, motion.least, motion.most);
  motion.velocity = 0;
  float seconds = kFlightSeconds + std::abs(position - motion.position) / kFlightSpeed;
  return flight = Tween(this).InRealTime().To(&motion.position, position, seconds, Ease::InOutQuad);
}

void ClickManager::TryMoveCameraByBubble(Element& bubble) { StartRoutine(MakeRoomFor(&bubble)); }

Routine<> ClickManager::MakeRoomFor(Ref<Element> bubble) {
  co_await EndOfFrame();  // it is laid out, and over its place
  if (!bubble) co_return;
  float covered = kHudHeight - bubble->ToCanvas({}).y;
  if (covered > 0) FlyTo(motion.position - covered);
}

// The camera

void ClickManager::FindEnds() {
  float half = ViewHeight() / 2;
  motion.least = limits.back * kUnitsPerTile + half;
  motion.most = std::max(motion.least, limits.front * kUnitsPerTile - half);
}

void ClickManager::OnFrame() {
  FindEnds();
  if (isHeld) {
    MeasureSpeed(Time::RealDelta());
    if (isTap && Time::RealNow() - pressedAt >= kTapSeconds) TakeFinger();
  } else if (!flight.IsRunning()) {
    motion.Advance(Time::RealDelta());
  }
  float scale = ModelLibrary::Get().Scale();
  Owner().Find<CameraView>()->height = ViewHeight() / kTile * scale;
  Vector3 target{limits.start.x * scale, 0, motion.position / kUnitsPerTile * scale};
  auto place = Camera::LookingAt(target, kPitch, 0, kDistance).place;
  Owner().SetPosition(place.origin);
  Owner().SetTurn(Quaternion::FromAxes(place.x, place.y, place.z));
}
