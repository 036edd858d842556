// The words that templates use for lengths, colours and texts; look/tokens.json says what they stand for.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/canvas/TextLayout.h"
#include "engine/ui/Graphic.h"

class Look {
 public:
  Look();
  static const Look& Get();

  // Lengths and times stand in sections: "space", "size", "icon", "lip".
  std::optional<float> FindNumber(std::string_view section, std::string_view word) const;
  float Number(std::string_view section, std::string_view word) const;  // which must exist
  // A name, with its section where several have it ("headerOutline.shop"), or #rrggbb, or #rrggbbaa.
  std::optional<Colour> FindColour(std::string_view word) const;
  Colour GetColour(std::string_view word) const;  // which must exist
  const TextStyle* FindText(std::string_view word) const;
  TextGround GroundOf(std::string_view sprite) const;  // how buttons want their texts

  std::vector<std::string> NumberWords(std::string_view section) const;
  std::vector<std::string> ColourWords() const;
  std::vector<std::string> TextWords() const;

 private:
  std::map<std::string, float, std::less<>> numbers;  // by section.word
  std::map<std::string, Colour, std::less<>> colours;
  std::map<std::string, TextStyle, std::less<>> texts;
};
