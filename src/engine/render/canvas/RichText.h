// A text without its tags, and what they said about its parts.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"

struct RichText {
  struct Span {
    size_t end = 0;  // in the plain text
    bool isBold = false, isStruck = false;
    std::optional<Colour> colour{};
    float size = 0;        // of the letters; 0: the style's
    float share = 1;       // of the style's size
    std::string sprite{};  // stands for this span's one character
  };
  std::string plain;
  std::vector<Span> spans;  // one after the other, at least one

  static RichText Parse(std::string_view text);
  static RichText Plain(std::string_view text);
};
