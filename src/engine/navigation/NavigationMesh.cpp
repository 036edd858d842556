#include "engine/navigation/NavigationMesh.h"

#include <limits>

namespace {

constexpr float kNoWay = std::numeric_limits<float>::infinity();
constexpr float kTouch = 0.002f;  // nearer things touch: a way may run along a wall

// True if the floors from the first one on cover the whole place.
bool IsCovered(const Rectangle& place, const std::vector<Rectangle>& floors, size_t first = 0) {
  if (place.width < kTouch || place.height < kTouch) return true;
  for (size_t i = first; i < floors.size(); ++i) {
    Rectangle part = place.Within(floors[i]);
    if (part.width <= 0 || part.height <= 0) continue;
    return IsCovered({place.x, place.y, part.x - place.x, place.height}, floors, i + 1) &&
           IsCovered({part.Right(), place.y, place.Right() - part.Right(), place.height}, floors, i + 1) &&
           IsCovered({part.x, place.y, part.width, part.y - place.y}, floors, i + 1) &&
           IsCovered({part.x, part.Bottom(), part.width, place.Bottom() - part.Bottom()}, floors, i + 1);
  }
  return false;
}

bool HasRoomAt(Vector2 place, const FloorPlan& plan) {
  float size = std::max(plan.margin * 2, kTouch * 2);
  Rectangle walker{place.x - size / 2, place.y - size / 2, size, size};
  for (auto& obstacle : plan.obstacles) {
    Rectangle common = walker.Within(obstacle);
    if (common.width > 0 && common.height > 0) return false;
  }
  return IsCovered(walker, plan.floors);
}

// Cuts the plan along every line at which a walker begins or ceases to fit. All places between the same lines
// are alike, so that one test for each cell is exact.
struct Cells {
  std::vector<float> xs, ys;  // the lines
  std::vector<char> isOpen;   // row by row

  Cells(const FloorPlan& plan, Vector2 entrance) {
    for (auto* rectangles : {&plan.floors, &plan.obstacles}) {
      for (auto& r : *rectangles) {
        for (float side : {-plan.margin, plan.margin}) {
          xs.insert(xs.end(), {r.x + side, r.Right() + side});
          ys.insert(ys.end(), {r.y + side, r.Bottom() + side});
        }
      }
    }
    for (auto* lines : {&xs, &ys}) {
      std::ranges::sort(*lines);
      auto same = std::ranges::unique(*lines, [](float a, float b) { return b - a < kTouch / 2; });
      lines->erase(same.begin(), same.end());
    }
    for (size_t row = 0; row < Rows(); ++row)
      for (size_t column = 0; column < Columns(); ++column)
        isOpen.push_back(HasRoomAt(Area(column, row).Centre(), plan));
    CloseUnreachable(entrance);
  }

  size_t Columns() const { return xs.empty() ? 0 : xs.size() - 1; }
  size_t Rows() const { return ys.empty() ? 0 : ys.size() - 1; }
  bool IsOpen(size_t column, size_t row) const { return isOpen[row * Columns() + column]; }
  Rectangle Area(size_t column, size_t row) const {
    return {xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]};
  }

  void CloseUnreachable(Vector2 entrance);
  std::vector<Rectangle> Areas() const;
  std::vector<Vector2> ConvexCorners() const;
};

Vector2 NearestIn(const Rectangle& area, Vector2 place) {
  return {std::clamp(place.x, area.x, area.Right()), std::clamp(place.y, area.y, area.Bottom())};
}

void Cells::CloseUnreachable(Vector2 entrance) {
  size_t first = isOpen.size();
  float shortest = kNoWay;
  for (size_t i = 0; i < isOpen.size(); ++i) {
    float distance = (NearestIn(Area(i % Columns(), i / Columns()), entrance) - entrance).Length();
    if (!isOpen[i] || distance >= shortest) continue;
    first = i;
    shortest = distance;
  }

  std::vector<char> isReached(isOpen.size());
  std::vector<size_t> next;
  auto reach = [&](size_t cell) {
    if (!isOpen[cell] || isReached[cell]) return;
    isReached[cell] = true;
    next.push_back(cell);
  };
  if (first < isOpen.size()) reach(first);
  while (!next.empty()) {
    size_t cell = next.back(), column = cell % Columns();
    next.pop_back();
    if (column > 0) reach(cell - 1);
    if (column + 1 < Columns()) reach(cell + 1);
    if (cell >= Columns()) reach(cell - Columns());
    if (cell + Columns() < isOpen.size()) reach(cell + Columns());
  }
  isOpen = std::move(isReached);
}

// Neighbouring open cells are joined to long strips, and equal strips to areas: fewer things to test later.
std::vector<Rectangle> Cells::Areas() const {
  std::vector<Rectangle> areas;
  for (size_t row = 0; row < Rows(); ++row) {
    for (size_t column = 0; column < Columns(); ++column) {
      if (!IsOpen(column, row)) continue;
      Rectangle strip = Area(column, row);
      while (column + 1 < Columns() && IsOpen(column + 1, row)) ++column;
      strip.width = xs[column + 1] - strip.x;
      auto above = std::ranges::find_if(areas, [&](auto& area) {
        return area.x == strip.x && area.width == strip.width &&
               std::abs(area.Bottom() - strip.y) < kTouch / 2;
      });
      if (above == areas.end())
        areas.push_back(strip);
      else
        above->height = ys[row + 1] - above->y;
    }
  }
  return areas;
}

std::vector<Vector2> Cells::ConvexCorners() const {
  std::vector<Vector2> corners;
  for (size_t row = 1; row < Rows(); ++row) {
    for (size_t column = 1; column < Columns(); ++column) {
      bool a = IsOpen(column - 1, row - 1), b = IsOpen(column, row - 1);
      bool c = IsOpen(column - 1, row), d = IsOpen(column, row);
      bool isCorner = a + b + c + d == 3 || (a == d && b == c && a != b);
      if (isCorner) corners.push_back({xs[column], ys[row]});
    }
  }
  return corners;
}

// The part of a straight way that lies within an area, from 0 to 1; empty if it ends before it begins.
struct Part {
  float first = 0, last = 1;

  Part(Vector2 from, Vector2 to, const Rectangle& area) {
    Narrow(from.x, to.x - from.x, area.x - kTouch, area.Right() + kTouch);
    Narrow(from.y, to.y - from.y, area.y - kTouch, area.Bottom() + kTouch);
  }

 private:
  void Narrow(float start, float way, float low, float high) {
    if (std::abs(way) < 1e-6f) {
      if (start < low || start > high) last = -1;
      return;
    }
    float enters = (low - start) / way, leaves = (high - start) / way;
    first = std::max(first, std::min(enters, leaves));
    last = std::min(last, std::max(enters, leaves));
  }
};

}  // namespace

NavigationMesh::NavigationMesh(const FloorPlan& plan, Vector2 entrance) : height(plan.height) {
  Cells cells(plan, entrance);
  ground = cells.Areas();
  corners = cells.ConvexCorners();
  FindWaysBetweenCorners();
}

// All of them, since corners are few: a walker then only looks for the corners in sight of both ends.
void NavigationMesh::FindWaysBetweenCorners() {
  const size_t count = corners.size();
  ways.assign(count * count, {kNoWay, 0});
  for (size_t a = 0; a < count; ++a)
    for (size_t b = 0; b < count; ++b)
      if (IsStraightWayFree(corners[a], corners[b]))
        WayBetween(a, b) = {(corners[a] - corners[b]).Length(), b};

  for (size_t over = 0; over < count; ++over) {
    for (size_t a = 0; a < count; ++a) {
      const Way first = WayBetween(a, over);
      if (first.length == kNoWay) continue;
      for (size_t b = 0; b < count; ++b) {
        float length = first.length + WayBetween(over, b).length;
        if (length < WayBetween(a, b).length) WayBetween(a, b) = {length, first.next};
      }
    }
  }
}

Vector2 NavigationMesh::Nearest(Vector2 place) const {
  Vector2 nearest = place;
  float shortest = kNoWay;  // squared
  for (auto& area : ground) {
    const Vector2 candidate = NearestIn(area, place), way = candidate - place;
    if (Dot(way, way) >= shortest) continue;
    nearest = candidate;
    shortest = Dot(way, way);
    if (shortest == 0) break;
  }
  return nearest;
}

bool NavigationMesh::IsStraightWayFree(Vector2 from, Vector2 to) const {
  float free = 0;  // the share of the way that leads over the ground
  for (bool goesOn = true; goesOn && free < 1;) {
    goesOn = false;
    for (auto& area : ground) {
      const Part part(from, to, area);
      if (part.first > free || part.last <= free) continue;
      free = part.last;
      goesOn = true;
    }
  }
  return free >= 1;
}

std::vector<size_t> NavigationMesh::CornersInSight(Vector2 place) const {
  std::vector<size_t> inSight;
  for (size_t i = 0; i < corners.size(); ++i)
    if (IsStraightWayFree(place, corners[i])) inSight.push_back(i);
  return inSight;
}

std::vector<Vector2> NavigationMesh::FindPath(Vector2 from, Vector2 to) const {
  from = Nearest(from);
  to = Nearest(to);
  if (IsStraightWayFree(from, to)) return {from, to};

  size_t first = 0, last = 0;
  float shortest = kNoWay;
  auto lastCorners = CornersInSight(to);
  for (size_t a : CornersInSight(from)) {
    for (size_t b : lastCorners) {
      float length = (corners[a] - from).Length() + WayBetween(a, b).length + (to - corners[b]).Length();
      if (length >= shortest) continue;
      first = a;
      last = b;
      shortest = length;
    }
  }

  std::vector<Vector2> path{from};
  if (shortest < kNoWay) {
    for (size_t corner = first; corner != last; corner = WayBetween(corner, last).next)
      path.push_back(corners[corner]);
    path.push_back(corners[last]);
  }
  path.push_back(to);
  return path;
}
