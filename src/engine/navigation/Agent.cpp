#include "engine/navigation/Agent.h"

#include <limits>

static constexpr float kNever = std::numeric_limits<float>::infinity();

void Agent::PlaceAt(Vector2 place) {
  path = {place};
  distances = {0};
  position = place;
  walked = currentSpeed = 0;
  offset = drift = {};
}

void Agent::SetDestination(const NavigationMesh& mesh, Vector2 wanted) {
  Vector2 before = PlaceAfter(walked) - PlaceAfter(walked - 0.1f);
  path = mesh.FindPath(position, wanted);
  if (path[0] != position) path.insert(path.begin(), position);  // such as from a chair back to the ground
  distances = {0};
  for (size_t i = 1; i < path.size(); ++i)
    distances.push_back(distances.back() + (path[i] - path[i - 1]).Length());
  walked = 0;
  pace = 1;
  aside = offset = drift = {};

  // Of its speed it keeps what already goes the new way.
  Vector2 now = PlaceAfter(0.1f) - position;
  float lengths = before.Length() * now.Length();
  if (lengths > 0) currentSpeed *= std::max(0.f, (before.x * now.x + before.y * now.y) / lengths);
}

void Agent::Advance(float seconds) {
  if (HasArrived()) {
    currentSpeed = 0;
    return;
  }
  const float before = walked;
  for (float left = seconds; left > 0 && !HasArrived();) left -= MoveEvenly(left);
  StepAside(walked - before);

  // Halfway between a place behind and one ahead: on a straight line that is the line, at a corner a curve.
  const float room = std::min({turningRoom, walked, RemainingDistance()});
  position = (PlaceAfter(walked - room) + PlaceAfter(walked + room)) * 0.5f;
  constexpr float kWayBack = 1.25f;
  const float share = std::clamp((RemainingDistance() - stoppingDistance) / kWayBack, 0.f, 1.f);
  position = position + offset * (share * (2 - share));
  const float view = std::max(room, 0.05f);
  if (turns) TurnTo(PlaceAfter(walked + view) - PlaceAfter(walked - view) + drift * (2 * view), seconds);
}

// Softly, and only as far as it walks: feet don't slide.
void Agent::StepAside(float way) {
  constexpr float kQuickness = 1.1f;
  const Vector2 from = offset - aside, push = drift + from * kQuickness;
  const float rest = std::exp(-kQuickness * way);
  offset = aside + (from + push * way) * rest;
  drift = (drift - push * (kQuickness * way)) * rest;
}

// Speeds up, keeps its speed or brakes, until that changes or the time is over. Answers how long that took.
float Agent::MoveEvenly(float seconds) {
  constexpr float kNearly = 1e-4f;
  const float left = RemainingDistance() - stoppingDistance, fullSpeed = speed * pace;
  const float brakingDistance = brakes ? currentSpeed * currentSpeed / (2 * acceleration) : 0;
  const bool isBraking = brakes && brakingDistance >= left - kNearly;
  float change = 0, duration = kNever;
  if (isBraking) {
    duration = currentSpeed > 0 ? 2 * left / currentSpeed : 0;
    change = duration > 0 ? -currentSpeed / duration : 0;
  } else if (currentSpeed != fullSpeed) {
    // On a short way it must brake before it reaches its speed.
    float peak = brakes ? std::sqrt(currentSpeed * currentSpeed / 2 + acceleration * left) : kNever;
    float goal = std::min(fullSpeed, peak);
    change = goal > currentSpeed ? acceleration : -acceleration;
    duration = (goal - currentSpeed) / change;
  } else if (fullSpeed > 0) {
    duration = (left - brakingDistance) / fullSpeed;
  }

  const float time = std::min(seconds, duration);
  const float way = currentSpeed * time + change * time * time / 2;
  currentSpeed += change * time;
  if (way >= left - kNearly || (isBraking && time == duration)) {
    walked = distances.back() - stoppingDistance;  // exactly
    if (brakes) currentSpeed = 0;
  } else {
    walked += way;
  }
  return time;
}

Vector2 Agent::PlaceAfter(float distance) const {
  size_t next = 1;
  while (next < path.size() && distances[next] < distance) ++next;
  if (next >= path.size()) return path.back();
  float length = distances[next] - distances[next - 1];
  float share = length > 0 ? (distance - distances[next - 1]) / length : 1;
  return Mix(path[next - 1], path[next], std::clamp(share, 0.f, 1.f));
}

// Quickly at first, then gently.
void Agent::TurnTo(Vector2 way, float seconds) {
  constexpr float kQuickness = 15;
  if (way.Length() == 0) return;
  float turn = std::remainder(std::atan2(way.x, way.y) / kDegrees - heading, 360.f);
  heading = std::remainder(heading + turn * (1 - std::exp(-kQuickness * seconds)), 360.f);
}
