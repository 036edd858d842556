// Walks over the ground to a destination. At any frame rate it takes the same way in the same time and ends
// on the same spot.
#pragma once
#include "engine/navigation/NavigationMesh.h"

class Agent {
 public:
  float speed = 3.5f;
  float acceleration = 8;
  float stoppingDistance = 0;  // comes to rest this far before the destination
  bool brakes = true;          // otherwise it arrives at full speed, to go on to the next destination
  bool turns = true;           // faces where it goes
  float turningRoom = 0.25f;   // rounds corners from so far before to so far behind them; cars need more

  // How it gives way to others, until it gets a new destination.
  float pace = 1;  // the share of its speed
  Vector2 aside;   // so far beside its way; at the end it is back on it

  void PlaceAt(Vector2 place);  // forgets the destination
  void SetDestination(const NavigationMesh& mesh, Vector2 wanted);
  void Advance(float seconds);

  Vector2 Position() const { return position; }
  Vector2 Destination() const { return path.back(); }  // the nearest place on the ground to what was wanted
  float RemainingDistance() const { return distances.back() - walked; }
  bool HasArrived() const { return RemainingDistance() <= stoppingDistance; }
  float CurrentSpeed() const { return currentSpeed; }
  bool HasSetOut() const { return walked > 0 || currentSpeed > 0; }

  // In degrees: at 0 it faces along z, at 90 along x.
  float Heading() const { return heading; }
  void SetHeading(float degrees) { heading = degrees; }

 private:
  float MoveEvenly(float seconds);
  void StepAside(float way);
  Vector2 PlaceAfter(float distance) const;
  void TurnTo(Vector2 way, float seconds);

  std::vector<Vector2> path{{}};
  std::vector<float> distances{0};  // from the path's start to each of its points
  Vector2 position;
  Vector2 offset, drift;  // how far it is beside its way, and how that changes with the distance
  float walked = 0, currentSpeed = 0, heading = 0;
};
