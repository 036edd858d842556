// A picture in memory: four bytes a pixel (red, green, blue, alpha not multiplied in), the top row first.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct Image {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;

  Image() = default;
  Image(int width, int height) : width(width), height(height), pixels(size_t(width) * height * 4) {}

  bool IsEmpty() const { return pixels.empty(); }
  uint8_t* At(int x, int y) { return &pixels[(size_t(y) * width + x) * 4]; }
  const uint8_t* At(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }

  static Image FromPng(std::string_view bytes);  // empty if it is none
  std::string ToPng() const;
  // Smaller than PNG and read six times as fast, for the game's own files: width, height and zstd.
  static Image FromPacked(std::string_view bytes);  // empty if it is none
  static std::pair<int, int> SizeOfPacked(std::string_view bytes);
  std::string ToPacked() const;
  bool SavePng(const std::string& path) const;
};
