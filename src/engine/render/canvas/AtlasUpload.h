// A picture on its way into the atlas: with its margin, its colours multiplied by alpha, and all the levels
// that the graphics card wants. A worker makes them while the frame is still being drawn.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Image.h"

class AtlasUpload {
 public:
  int page, x, y;

  // The image will stand at the margin in an area of this size. Any thread may make it.
  AtlasUpload(int page, int x, int y, int width, int height, int levels, std::function<Image()> make);
  bool IsReady() const;
  // Waits for the worker, or does the work if none has begun.
  const std::vector<Image>& Levels() const;

 private:
  struct Work;
  std::shared_ptr<Work> work;
};
