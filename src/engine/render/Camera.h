// Where the world is looked at from, and how a point on the screen and one in the world belong together.
#pragma once
#include "engine/render/Ray.h"

struct Camera {
  Transform place;        // looks along its -z
  float height = 10;      // orthographic: the world's length from the bottom to the top of the screen
  float fieldOfView = 0;  // in degrees from bottom to top; 0 is orthographic
  float nearest = .1f, farthest = 200;  // what is outside can't be seen
  Vector2 screen{540, 960};             // in pixels

  // Pitch lifts the camera, yaw turns it about the target.
  static Camera LookingAt(Vector3 target, float pitch, float yaw, float distance);

  Vector3 ToScreen(Vector3 point) const;  // x and y in pixels from the top left; z is the distance in front
  Ray RayThrough(Vector2 pixel) const;
  Rectangle ScreenBox(const Bounds& bounds) const;

  bool Sees(Vector3 centre, float radius) const;
  std::array<float, 16> Matrix(bool topRowFirst) const;  // by columns, as OpenGL wants it

 private:
  Vector2 HalfView(float distance) const;  // the world's lengths from the middle to the right and to the top
};
