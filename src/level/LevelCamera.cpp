#include "level/LevelCamera.h"

#include <cmath>

#include "engine/render/CameraView.h"
#include "engine/render/ModelLibrary.h"
#include "engine/ui/ScreenRoot.h"

namespace {

constexpr float kPitch = 55, kDistance = 60;
constexpr float kTile = 1080 / 7.5f;  // canvas units: phones show 7.5 tiles across, tablets more
constexpr float kFollowsIn = 0.08f;   // seconds over which a finger's speed is measured
constexpr float kFastest = 9000;      // canvas units a second

// Canvas units that a tile takes from the front to the back of the screen.
const float kUnitsPerTile = kTile * std::sin(kPitch * kDegrees);

float ViewHeight() {
  auto& screen = ScreenRoot::Get();
  return screen.Pixels().y / screen.PixelsPerUnit();
}

}  // namespace

void LevelCamera::OnCreate() {
  Owner().Add<CameraView>();
  Touches::Get().changed.Subscribe(this, [this](const Touch& touch) { Hear(touch); });
}

void LevelCamera::Follow(const LevelPlan::Camera& followed) {
  limits = followed;
  motion = {};
  motion.position = limits.start.z * kUnitsPerTile;
}

void LevelCamera::Hear(const Touch& touch) {
  if (touch.finger != 0) return;
  if (touch.phase == Touch::Began) {
    isHeld = !touch.isOverElements;
    if (isHeld) {
      motion.velocity = 0;
      float end = std::clamp(motion.position, motion.least, motion.most);
      pulled = end + ScrollMotion::Unstretch(motion.position - end, ViewHeight());
    }
  } else if (touch.phase == Touch::Moved && isHeld) {
    float moved = -touch.movement.y / ScreenRoot::Get().PixelsPerUnit();
    pulled += moved;
    float end = std::clamp(pulled, motion.least, motion.most);
    motion.position = end + ScrollMotion::Stretch(pulled - end, ViewHeight());
    if (float seconds = Time::RealDelta(); seconds > 0) {
      float speed = Mix(motion.velocity, moved / seconds, std::min(1.f, seconds / kFollowsIn));
      motion.velocity = std::clamp(speed, -kFastest, kFastest);
    }
  } else {
    isHeld = false;
  }
}

void LevelCamera::FindEnds() {
  float half = ViewHeight() / 2;
  motion.least = limits.back * kUnitsPerTile + half;
  motion.most = std::max(motion.least, limits.front * kUnitsPerTile - half);
}

void LevelCamera::OnFrame() {
  float scale = ModelLibrary::Get().Scale();
  Owner().Find<CameraView>()->height = ViewHeight() / kTile * scale;
  FindEnds();
  if (!isHeld) motion.Advance(Time::RealDelta());
  Vector3 target{limits.start.x * scale, 0, motion.position / kUnitsPerTile * scale};
  auto place = Camera::LookingAt(target, kPitch, 0, kDistance).place;
  Owner().SetPosition(place.origin);
  Owner().SetTurn(Quaternion::FromAxes(place.x, place.y, place.z));
}
