// Turns text into placed letters. Letters of any size and outline come from one small picture each, which
// holds the distance to the letter's edge.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/render/canvas/SpriteAtlas.h"
#include "engine/render/canvas/TextLayout.h"

struct ShapedText;

class Fonts {
 public:
  // Texts may show sprites among their letters: `findSprite` knows them by name.
  using FindSprite = std::function<SpriteRef(std::string_view name)>;
  explicit Fonts(SpriteAtlas& atlas, FindSprite findSprite = [](std::string_view) { return SpriteRef(); });
  ~Fonts();

  // Chinese, Japanese and Korean write some characters differently: "ja", "ko", "zh", "zh-Hant".
  // Layouts made before must be made anew; ScreenRoot::SetLanguage does that.
  void SetLanguage(std::string_view language);
  const std::string& Language() const { return language; }

  TextLayout ShapeText(std::string_view text, const TextStyle& style, const TextRoom& room = {});
  float MeasureWidth(std::string_view text, const TextStyle& style);  // unshrunk, on one line

  // A letter's distance picture: where it lies from the baseline's start, in its own pixels, y downwards.
  struct Glyph {
    static constexpr int kSize = 48;    // pixels a letter size
    static constexpr int kSpread = 14;  // the picture reaches so many pixels outside of the letter
    Vector2 offset, size;
    bool isBlank = false;
    std::shared_ptr<AtlasPlace> place;
  };
  const Glyph* FindGlyph(const TextLayout::Letter& letter);  // null: nothing to show

 private:
  struct Face;
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  using Cache = std::unordered_map<std::string, std::shared_ptr<const ShapedText>, Hash, std::equal_to<>>;

  const ShapedText& Shape(std::string_view text, bool isRich);
  void ShapeRun(ShapedText& shaped, size_t from, size_t to, int face, int span);
  int ChooseFace(char32_t character, int before);
  Face& OpenFace(int index);
  static SpriteAtlas::Draft BeginGlyph(Face& face, uint32_t index, Glyph& glyph);

  SpriteAtlas& atlas;  // takes the letters' pictures
  FindSprite findSprite;
  std::string language = "en";
  std::array<std::unique_ptr<Face>, 3> faces;
  float capitalHeight = 0;  // of a letter size of 1
  Cache recent, older;      // what was not asked for lately is forgotten
};
