#include "engine/base/Image.h"

#include <cstring>

#include <png.h>
#include <zstd.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

Image Image::FromPng(std::string_view bytes) {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  if (png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) {
    png.format = PNG_FORMAT_RGBA;
    Image image(png.width, png.height);
    if (png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr)) return image;
  }
  Log::Error("PNG: {}", png.message);
  png_image_free(&png);
  return {};
}

std::string Image::ToPng() const {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  png.width = width;
  png.height = height;
  png.format = PNG_FORMAT_RGBA;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
  std::string bytes(size, '\0');
  if (!png_image_write_to_memory(&png, bytes.data(), &size, 0, pixels.data(), 0, nullptr)) {
    Log::Error("PNG: {}", png.message);
    size = 0;
  }
  bytes.resize(size);
  return bytes;
}

std::pair<int, int> Image::SizeOfPacked(std::string_view bytes) {
  uint32_t size[2]{};
  if (bytes.size() > sizeof size) std::memcpy(size, bytes.data(), sizeof size);
  return {int(size[0]), int(size[1])};
}

Image Image::FromPacked(std::string_view bytes) {
  auto [width, height] = SizeOfPacked(bytes);
  if (width <= 0 || height <= 0) return {};
  bytes.remove_prefix(2 * sizeof(uint32_t));
  if (ZSTD_getFrameContentSize(bytes.data(), bytes.size()) != uint64_t(width) * uint64_t(height) * 4)
    return {};
  Image image{width, height};
  auto count = ZSTD_decompress(image.pixels.data(), image.pixels.size(), bytes.data(), bytes.size());
  if (count != image.pixels.size()) return {};
  return image;
}

std::string Image::ToPacked() const {
  if (IsEmpty()) return "";
  constexpr int kLevel = 12;
  uint32_t size[2] = {uint32_t(width), uint32_t(height)};
  std::string bytes(sizeof size + ZSTD_compressBound(pixels.size()), '\0');
  std::memcpy(bytes.data(), size, sizeof size);
  bytes.resize(sizeof size + ZSTD_compress(bytes.data() + sizeof size, bytes.size() - sizeof size,
                                           pixels.data(), pixels.size(), kLevel));
  return bytes;
}

bool Image::SavePng(const std::string& path) const {
  std::string bytes = ToPng();
  return !bytes.empty() && WriteFile(path, bytes);
}
