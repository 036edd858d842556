#include "engine/ui/ScrollMotion.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float kFriction = 2;     // the speed falls to 1/e in half a second
constexpr float kStiffness = 12;   // of the spring; it doesn't swing
constexpr float kStandstill = 15;  // units per second that nobody sees
constexpr float kNear = .5f;
constexpr float kPull = .55f;  // how willingly an end follows a finger

}  // namespace

bool ScrollMotion::IsMoving() const {
  if (velocity != 0 || (rest && position != *rest)) return true;
  return position < least || position > most;
}

void ScrollMotion::Advance(float seconds) {
  while (seconds > 0 && IsMoving()) {
    if (rest) {
      seconds -= Spring(*rest, seconds, true);
    } else if (position < least || position > most) {
      seconds -= Spring(std::clamp(position, least, most), seconds, false);
    } else {
      seconds -= Glide(seconds);
    }
  }
}

float ScrollMotion::Glide(float seconds) {
  // The end in the way is met when velocity / friction * (1 - e^(-friction * time)) has covered the distance.
  float end = velocity > 0 ? most : least;
  float share = (end - position) * kFriction / velocity;
  float toEnd = share < 1 ? -std::log(1 - share) / kFriction : INFINITY;
  float toStandstill = std::log(std::max(1.f, std::abs(velocity) / kStandstill)) / kFriction;
  float time = std::min({seconds, toEnd, toStandstill});

  float left = std::exp(-kFriction * time);
  position += velocity * (1 - left) / kFriction;
  velocity *= left;
  if (time == toEnd) position = end;
  if (time == toStandstill || (time == toEnd && !isElastic)) {
    velocity = 0;
  } else if (time == toEnd) {
    position = std::nextafter(end, velocity > 0 ? INFINITY : -INFINITY);  // the spring takes over
  }
  return time;
}

float ScrollMotion::Spring(float to, float seconds, bool endsThere) {
  // Critically damped: distance(time) = (distance + slope * time) * e^(-stiffness * time)
  float distance = position - to;
  float slope = velocity + kStiffness * distance;
  float time = seconds;
  float crossing = slope != 0 ? -distance / slope : 0;
  bool crosses = !endsThere && crossing > 0 && crossing <= seconds;
  if (crosses) time = crossing;

  float left = std::exp(-kStiffness * time);
  float now = (distance + slope * time) * left;
  velocity = (slope - kStiffness * (distance + slope * time)) * left;
  position = crosses ? to : to + now;
  if (!crosses && std::abs(now) < kNear && std::abs(velocity) < kStandstill) {
    position = to;
    velocity = 0;
  }
  return time;
}

float ScrollMotion::Stretch(float beyond, float viewLength) {
  return beyond * kPull / (1 + std::abs(beyond) * kPull / std::max(viewLength, 1.f));
}

float ScrollMotion::Unstretch(float stretched, float viewLength) {
  return stretched / kPull / std::max(.01f, 1 - std::abs(stretched) / std::max(viewLength, 1.f));
}
