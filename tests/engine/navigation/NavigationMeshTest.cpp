#include <doctest/doctest.h>

#include "engine/navigation/NavigationMesh.h"

static float LengthOf(const std::vector<Vector2>& path) {
  float length = 0;
  for (size_t i = 1; i < path.size(); ++i) length += (path[i] - path[i - 1]).Length();
  return length;
}

TEST_CASE("a way leads around obstacles, at a distance, and is the shortest") {
  const NavigationMesh mesh({.floors = {{0, 0, 10, 10}}, .obstacles = {{2, 4, 5, 2}}, .margin = 0.5f},
                            {1, 1});
  const auto path = mesh.FindPath({6, 1}, {6, 9});
  REQUIRE(path.size() == 4);
  CHECK(path[1] == Vector2{7.5f, 3.5f});
  CHECK(path[2] == Vector2{7.5f, 6.5f});
  CHECK(mesh.FindPath({1, 1}, {1, 9}).size() == 2);  // along the wall on the left nothing is in the way
  CHECK(LengthOf(mesh.FindPath({4, 1}, {4, 9})) == doctest::Approx(3 + 2 * std::hypot(2.5f, 2.5f)));
}

TEST_CASE("rectangles of the floor join, and a gap must be wide enough") {
  struct Row {
    float gap;
    bool isOpen;
  };
  for (auto [gap, isOpen] : {Row{0.9f, false}, Row{1.1f, true}}) {
    CAPTURE(gap);
    const NavigationMesh mesh({.floors = {{0, 0, 5, 4}, {4.9f, 0, 5, 4}, {9.8f, 0, 5, 4}},
                               .obstacles = {{7, 0, 1, 2}, {7, 2 + gap, 1, 4}},
                               .margin = 0.5f},
                              {1, 1});
    CHECK(mesh.Nearest({4.95f, 2}) == Vector2{4.95f, 2});
    CHECK((mesh.Nearest({12, 2}) == Vector2{12, 2}) == isOpen);
  }
}

TEST_CASE("the nearest place is one that can be reached") {
  // A yard behind a wall is nearer, but has no way to the entrance.
  const NavigationMesh mesh({.floors = {{0, 0, 4, 4}, {4.5f, 0, 4, 4}}}, {1, 1});
  CHECK(mesh.Nearest({5, 2}) == Vector2{4, 2});
  CHECK(mesh.FindPath({1, 1}, {8, 3}).back() == Vector2{4, 3});
}

TEST_CASE("no way leads along the seam between two obstacles") {
  // A belt with a wider head: from one side of it to the other.
  const NavigationMesh mesh(
      {.floors = {{0, 0, 10, 10}}, .obstacles = {{3, 0, 4, 2}, {4, 2, 2, 6}}, .margin = 0.25f}, {1, 1});
  CHECK_FALSE(mesh.IsStraightWayFree({2, 2.25f}, {8, 2.25f}));
  CHECK(LengthOf(mesh.FindPath({2, 2.25f}, {8, 2.25f})) > 12);
  CHECK(mesh.IsStraightWayFree({2, 9}, {8, 9}));
}
