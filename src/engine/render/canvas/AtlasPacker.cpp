#include "engine/render/canvas/AtlasPacker.h"

#include <algorithm>

std::optional<AtlasPacker::Spot> AtlasPacker::TakeFrom(Shelf& shelf, int width) {
  for (size_t i = 0; i < shelf.gaps.size(); ++i) {
    Gap& gap = shelf.gaps[i];
    if (gap.width < width) continue;
    Spot spot{gap.x, shelf.y, width, shelf.height};
    gap.x += width;
    gap.width -= width;
    if (gap.width == 0) shelf.gaps.erase(shelf.gaps.begin() + int(i));
    return spot;
  }
  return {};
}

std::optional<AtlasPacker::Spot> AtlasPacker::Take(int width, int height) {
  if (width > size) return {};
  // First a shelf that suits the height, then a new one, and any higher one when the page is full.
  for (Shelf& shelf : shelves)
    if (shelf.height >= height && shelf.height <= height + height / 4)
      if (auto spot = TakeFrom(shelf, width)) return spot;
  if (top + height <= size) {
    shelves.push_back({top, height, {{0, size}}});
    top += height;
    return TakeFrom(shelves.back(), width);
  }
  for (Shelf& shelf : shelves)
    if (shelf.height >= height)
      if (auto spot = TakeFrom(shelf, width)) return spot;
  return {};
}

void AtlasPacker::Free(const Spot& spot) {
  auto shelf = std::ranges::find(shelves, spot.y, &Shelf::y);
  auto& gaps = shelf->gaps;
  auto next = std::ranges::find_if(gaps, [&](const Gap& gap) { return gap.x > spot.x; });
  auto gap = gaps.insert(next, {spot.x, spot.width});
  if (gap + 1 != gaps.end() && gap->x + gap->width == gap[1].x) {
    gap->width += gap[1].width;
    gaps.erase(gap + 1);
  }
  if (gap != gaps.begin() && gap[-1].x + gap[-1].width == gap->x) {
    gap[-1].width += gap->width;
    gaps.erase(gap);
  }
  while (!shelves.empty() && !shelves.back().gaps.empty() && shelves.back().gaps[0].width == size) {
    top = shelves.back().y;
    shelves.pop_back();
  }
}
