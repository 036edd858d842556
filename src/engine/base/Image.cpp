#include "engine/base/Image.h"

#include <fstream>

#include <png.h>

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

bool Image::SavePng(const std::string& path) const {
  std::string bytes = ToPng();
  std::ofstream file(path, std::ios::binary);
  file.write(bytes.data(), std::streamsize(bytes.size()));
  file.close();
  if (file && !bytes.empty()) return true;
  Log::Error("{} can't be written", path);
  return false;
}
