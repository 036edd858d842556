#include "packing/Halves.h"

#include "engine/base/ImageSizes.h"

Image Halved(const Image& image) {
  Image half(image.width / 2, image.height / 2);
  for (int y = 0; y < half.height; ++y) {
    for (int x = 0; x < half.width; ++x) {
      int sums[4] = {};
      for (int i = 0; i < 4; ++i) {
        auto* pixel = image.At(2 * x + i % 2, 2 * y + i / 2);
        for (int channel = 0; channel < 3; ++channel) sums[channel] += pixel[channel] * pixel[3];
        sums[3] += pixel[3];
      }
      auto* to = half.At(x, y);
      for (int channel = 0; sums[3] && channel < 3; ++channel) to[channel] = uint8_t(sums[channel] / sums[3]);
      to[3] = uint8_t((sums[3] + 2) / 4);
    }
  }
  return half;
}

std::string PackWithHalves(Image image) {
  std::vector<Image> sizes{std::move(image)};
  auto canBeHalved = [](int length) { return length % 2 == 0 && length >= 2 * kFewestPixels; };
  while (canBeHalved(sizes.back().width) && canBeHalved(sizes.back().height))
    sizes.push_back(Halved(sizes.back()));
  return ImageSizes::Pack(sizes);
}
