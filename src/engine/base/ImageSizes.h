// One picture in several sizes, each half as large as the one before. They stay packed until one is wanted.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Image.h"

class ImageSizes {
 public:
  ImageSizes() = default;
  ImageSizes(const Image& image) : ImageSizes(Pack({image})) {}  // in its own size only
  explicit ImageSizes(std::string bytes);  // that Pack made; empty if they are no picture

  static std::string Pack(const std::vector<Image>& sizes);  // the largest first

  bool IsEmpty() const { return sizes.empty(); }
  int Count() const { return int(sizes.size()); }
  int Width(int size) const { return sizes[size_t(size)].width; }
  int Height(int size) const { return sizes[size_t(size)].height; }
  Image Read(int size) const;  // any thread may ask

 private:
  struct Size {
    int width, height;
    std::string_view bytes;
  };
  std::shared_ptr<const std::string> packed;
  std::vector<Size> sizes;
};
