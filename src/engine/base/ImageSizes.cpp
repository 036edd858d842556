#include "engine/base/ImageSizes.h"

#include <cstring>

// Each size stands after the number of its bytes.
std::string ImageSizes::Pack(const std::vector<Image>& sizes) {
  std::string bytes;
  for (auto& image : sizes) {
    auto packed = image.ToPacked();
    auto length = uint32_t(packed.size());
    bytes.append(reinterpret_cast<const char*>(&length), sizeof length);
    bytes += packed;
  }
  return bytes;
}

ImageSizes::ImageSizes(std::string bytes) : packed(std::make_shared<const std::string>(std::move(bytes))) {
  uint32_t length = 0;
  for (std::string_view rest = *packed; rest.size() > sizeof length; rest.remove_prefix(length)) {
    std::memcpy(&length, rest.data(), sizeof length);
    rest.remove_prefix(sizeof length);
    auto [width, height] = Image::SizeOfPacked(rest.substr(0, length));
    if (width <= 0 || height <= 0 || length > rest.size()) {
      sizes.clear();
      return;
    }
    sizes.push_back({width, height, rest.substr(0, length)});
  }
}

Image ImageSizes::Read(int size) const { return Image::FromPacked(sizes[size_t(size)].bytes); }
