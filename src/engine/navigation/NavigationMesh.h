// The ground that can be walked on, and the shortest ways over it. A place on the ground is a Vector2: x, and
// z as its y.
#pragma once
#include <vector>

#include "engine/base/Geometry.h"

struct FloorPlan {
  std::vector<Rectangle> floors;  // may overlap
  std::vector<Rectangle> obstacles;
  float margin = 0;  // the room that a walker needs on each side
  float height = 0;
};

class NavigationMesh {
 public:
  // Only what can be reached from the entrance counts as ground.
  NavigationMesh(const FloorPlan& plan, Vector2 entrance);

  float Height() const { return height; }
  Vector2 Nearest(Vector2 place) const;
  // The ends and the corners between them. Ends off the ground are moved to the nearest place on it.
  std::vector<Vector2> FindPath(Vector2 from, Vector2 to) const;
  bool IsStraightWayFree(Vector2 from, Vector2 to) const;

 private:
  struct Way {
    float length;
    size_t next;  // the corner to go to first
  };
  Way& WayBetween(size_t from, size_t to) { return ways[from * corners.size() + to]; }
  const Way& WayBetween(size_t from, size_t to) const { return ways[from * corners.size() + to]; }
  void FindWaysBetweenCorners();
  std::vector<size_t> CornersInSight(Vector2 place) const;

  float height;
  std::vector<Rectangle> ground;
  std::vector<Vector2> corners;  // a shortest way bends only here
  std::vector<Way> ways;         // from each corner to each other
};
