// Finds room for small pictures on a square page. They stand side by side on shelves of similar height.
#pragma once
#include <optional>
#include <vector>

class AtlasPacker {
 public:
  struct Spot {
    int x = 0, y = 0, width = 0, height = 0;
  };
  explicit AtlasPacker(int size) : size(size) {}

  std::optional<Spot> Take(int width, int height);  // may be higher than asked for
  void Free(const Spot& spot);

 private:
  struct Gap {
    int x, width;
  };
  struct Shelf {
    int y, height;
    std::vector<Gap> gaps;  // from left to right, never touching
  };
  std::optional<Spot> TakeFrom(Shelf& shelf, int width);

  int size, top = 0;
  std::vector<Shelf> shelves;  // from the top down, without room between them
};
