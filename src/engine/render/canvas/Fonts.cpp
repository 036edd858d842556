#include "engine/render/canvas/Fonts.h"

#include <map>

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>

#include "engine/base/Log.h"
#include "engine/render/canvas/DistanceImage.h"
#include "engine/render/canvas/RichText.h"

static constexpr float kLineStep = 1.3f;  // from line to line, of the letter size
static constexpr int kShapingSize = 4096;
static constexpr float kPictureSize = 1.25f;  // of a sprite in the line

// One text as HarfBuzz sees it, for any size and colour. Lengths are shares of the letter size.
struct ShapedText {
  struct Item {
    uint32_t glyph;
    float advance;
    Vector2 offset;
    uint8_t face;
    uint16_t span;
    bool isSpace = false, endsLine = false;
    bool canBreak = false;  // before this item
  };
  RichText text;
  std::vector<Item> items;
  std::map<uint16_t, SpriteRef> sprites;  // by their span
};

struct Fonts::Face {
  FT_Library library = nullptr;
  FT_Face outlines = nullptr;
  hb_font_t* shaper = nullptr;
  std::vector<std::unique_ptr<Glyph>> glyphs;  // by their index in the font

  ~Face() {
    hb_font_destroy(shaper);
    FT_Done_FreeType(library);
  }
};

namespace {
struct FontFile {
  std::string path;
  int index = 0;
};
}  // namespace

static FontFile FindFontFile(const char* family) {
  FcPattern* wanted = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, family, FC_WEIGHT, FcTypeInteger,
                                     FC_WEIGHT_BOLD, nullptr);
  FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
  FcDefaultSubstitute(wanted);
  FcResult result;
  FcPattern* found = FcFontMatch(nullptr, wanted, &result);
  FontFile file;
  FcChar8 *path = nullptr, *name = nullptr;
  if (found && FcPatternGetString(found, FC_FILE, 0, &path) == FcResultMatch) {
    file.path = reinterpret_cast<char*>(path);
    FcPatternGetInteger(found, FC_INDEX, 0, &file.index);
    FcPatternGetString(found, FC_FAMILY, 0, &name);
    if (std::string_view(reinterpret_cast<char*>(name)) != family)
      Log::Warning("The font {} is not installed, using {}", family, file.path);
  }
  if (found) FcPatternDestroy(found);
  FcPatternDestroy(wanted);
  return file;
}

static const char* FamilyOf(int face, std::string_view language) {
  if (face == 0) return "Comfortaa";
  if (face == 1) return "Noto Sans";
  if (language.starts_with("ko")) return "Noto Sans CJK KR";
  if (language == "zh-Hant" || language == "zh-TW" || language == "zh-HK") return "Noto Sans CJK TC";
  return language.starts_with("zh") ? "Noto Sans CJK SC" : "Noto Sans CJK JP";
}

Fonts::Fonts(SpriteAtlas& atlas, FindSprite findSprite) : atlas(atlas), findSprite(std::move(findSprite)) {
  Face& face = OpenFace(0);
  hb_codepoint_t glyph = 0;
  hb_glyph_extents_t extents{};
  if (hb_font_get_nominal_glyph(face.shaper, 'H', &glyph))
    hb_font_get_glyph_extents(face.shaper, glyph, &extents);
  capitalHeight = float(extents.y_bearing) / kShapingSize;
}

Fonts::~Fonts() = default;

void Fonts::SetLanguage(std::string_view newLanguage) {
  if (language == newLanguage) return;
  language = newLanguage;
  faces.back() = nullptr;
  recent.clear();
  older.clear();
}

Fonts::Face& Fonts::OpenFace(int index) {
  auto& face = faces[index];
  if (face) return *face;
  face = std::make_unique<Face>();
  FontFile file = FindFontFile(FamilyOf(index, language));
  hb_blob_t* bytes = hb_blob_create_from_file(file.path.c_str());
  hb_face_t* shapes = hb_face_create(bytes, unsigned(file.index));
  face->shaper = hb_font_create(shapes);
  hb_font_set_scale(face->shaper, kShapingSize, kShapingSize);
  hb_face_destroy(shapes);
  hb_blob_destroy(bytes);

  FT_Init_FreeType(&face->library);
  if (FT_New_Face(face->library, file.path.c_str(), file.index, &face->outlines) != 0)
    Log::Error("No font for {}: its texts stay invisible", FamilyOf(index, language));
  else
    FT_Set_Pixel_Sizes(face->outlines, 0, Glyph::kSize);
  return *face;
}

int Fonts::ChooseFace(char32_t character, int before) {
  // Spaces and marks stay with the letter before them.
  bool isMark = character == ' ' || character == 0x200d || (character >= 0x300 && character < 0x370) ||
                (character >= 0xfe00 && character < 0xfe10);
  hb_codepoint_t glyph = 0;
  if (isMark && hb_font_get_nominal_glyph(OpenFace(before).shaper, character, &glyph)) return before;
  for (int i = 0; i < int(faces.size()); ++i)
    if (hb_font_get_nominal_glyph(OpenFace(i).shaper, character, &glyph)) return i;
  return 0;
}

static char32_t ReadCharacter(std::string_view text, size_t& at) {
  uint8_t first = uint8_t(text[at++]);
  int more = first < 0xc0 ? 0 : first < 0xe0 ? 1 : first < 0xf0 ? 2 : 3;
  char32_t character = more == 0 ? first : first & (0x3f >> more);
  for (; more > 0 && at < text.size() && (text[at] & 0xc0) == 0x80; --more)
    character = character << 6 | (text[at++] & 0x3f);
  return character;
}

// Chinese and Japanese break between any two characters, but for some punctuation.
static bool IsIdeographic(char32_t c) {
  return (c >= 0x2e80 && c < 0xa000) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xffa0) ||
         c >= 0x20000;
}

static bool CanBreak(char32_t before, char32_t after) {
  if (after == ' ') return false;
  if (before == ' ') return true;
  if (before == '-' && after >= 'A') return true;
  static constexpr std::u32string_view
      kNeverFirst =
          U",.!?:;)]}%、。，．・：；？！）］｝」』】〉》〕％…‥ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ",
      kNeverLast = U"([{（［｛「『【〈《〔";
  return (IsIdeographic(before) || IsIdeographic(after)) && kNeverFirst.find(after) == kNeverFirst.npos &&
         kNeverLast.find(before) == kNeverLast.npos;
}

void Fonts::ShapeRun(ShapedText& shaped, size_t from, size_t to, int face, int span) {
  const std::string& text = shaped.text.plain;
  hb_buffer_t* buffer = hb_buffer_create();
  hb_buffer_add_utf8(buffer, text.data(), int(text.size()), unsigned(from), int(to - from));
  hb_buffer_guess_segment_properties(buffer);
  hb_shape(OpenFace(face).shaper, buffer, nullptr, 0);
  unsigned count = 0;
  const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  constexpr float kUnit = 1.f / kShapingSize;
  for (unsigned i = 0; i < count; ++i) {
    size_t at = glyphs[i].cluster, before = at;
    while (before > 0 && (text[--before] & 0xc0) == 0x80) {
    }
    char32_t character = ReadCharacter(text, at);
    bool isFirst = i == 0 || glyphs[i].cluster != glyphs[i - 1].cluster;
    shaped.items.push_back(
        {.glyph = glyphs[i].codepoint,
         .advance = float(places[i].x_advance) * kUnit,
         .offset = {float(places[i].x_offset) * kUnit, float(-places[i].y_offset) * kUnit},
         .face = uint8_t(face),
         .span = uint16_t(span),
         .isSpace = character == ' ',
         .canBreak = isFirst && glyphs[i].cluster > 0 && CanBreak(ReadCharacter(text, before), character)});
  }
  hb_buffer_destroy(buffer);
}

const ShapedText& Fonts::Shape(std::string_view text, bool isRich) {
  std::string marked;  // shown with its tags, a text differs from the same text with tags read
  if (!isRich && text.find('<') != text.npos) text = marked = '\1' + std::string(text);
  if (auto found = recent.find(text); found != recent.end()) return *found->second;
  if (recent.size() >= 1000) older = std::exchange(recent, {});
  if (auto found = older.find(text); found != older.end())
    return *recent.emplace(text, found->second).first->second;

  auto shaped = std::make_shared<ShapedText>();
  shaped->text = marked.empty() ? RichText::Parse(text) : RichText::Plain(text.substr(1));
  const std::string& plain = shaped->text.plain;
  size_t start = 0;
  int face = 0;
  for (size_t i = 0, span = 0; i < plain.size();) {
    const RichText::Span& now = shaped->text.spans[span];
    size_t next = i;
    char32_t character = ReadCharacter(plain, next);
    int nextFace = ChooseFace(character, face);
    bool isAlone = character == '\n' || !now.sprite.empty();
    if (start < i && (nextFace != face || isAlone))
      ShapeRun(*shaped, std::exchange(start, i), i, face, int(span));
    face = nextFace;
    if (isAlone) {
      float width = 0;
      if (!now.sprite.empty()) {
        SpriteRef sprite = shaped->sprites[uint16_t(span)] = findSprite(now.sprite);
        width = sprite ? kPictureSize * sprite->size.x / sprite->size.y : kPictureSize;
      }
      shaped->items.push_back({.glyph = 0,
                               .advance = width,
                               .offset = {},
                               .face = 0,
                               .span = uint16_t(span),
                               .endsLine = character == '\n',
                               .canBreak = true});
      start = next;
    }
    i = next;
    if (i == now.end) {
      if (start < i) ShapeRun(*shaped, std::exchange(start, i), i, face, int(span));
      ++span;
    }
  }
  return *recent.emplace(text, std::move(shaped)).first->second;
}

namespace {
// Lines as ranges of items. Lengths are shares of the style's letter size.
struct Line {
  size_t end = 0;
  float width = 0, letters = 1;  // the largest ones
};
}  // namespace

static float SizeOf(const RichText::Span& span, const TextStyle& style) {
  return span.size > 0 ? span.size / style.size : span.share;
}

static std::vector<Line> BreakLines(const ShapedText& shaped, const TextStyle& style, float room,
                                    bool breaksWords) {
  std::vector<Line> lines;
  size_t start = 0, breakAt = 0;
  float x = 0, inked = 0, letters = 0, xAtBreak = 0, inkedAtBreak = 0;
  auto finish = [&](size_t end, float width) {
    lines.push_back({end, width, letters > 0 ? letters : 1});
    start = breakAt = end;
    letters = 0;
  };
  for (size_t i = 0; i < shaped.items.size(); ++i) {
    const ShapedText::Item& item = shaped.items[i];
    if (item.endsLine) {
      finish(i + 1, inked);
      x = inked = 0;
      continue;
    }
    if (item.canBreak && i > start) breakAt = i, xAtBreak = x, inkedAtBreak = inked;
    float size = SizeOf(shaped.text.spans[item.span], style);
    if (!item.isSpace && x + item.advance * size > room * 1.0001f && i > start &&
        (breakAt > start || breaksWords)) {
      if (breakAt == start) breakAt = i, xAtBreak = x, inkedAtBreak = inked;
      finish(breakAt, inkedAtBreak);
      x -= xAtBreak;
    }
    letters = std::max(letters, size);
    x += item.advance * size;
    if (!item.isSpace) inked = x;
  }
  finish(shaped.items.size(), inked);
  return lines;
}

static float WidestOf(const std::vector<Line>& lines) {
  return std::ranges::max(lines, {}, &Line::width).width;
}

static float HeightOf(const std::vector<Line>& lines) {
  float height = 1 - kLineStep;
  for (const Line& line : lines) height += line.letters - 1 + kLineStep;
  return height;
}

float Fonts::MeasureWidth(std::string_view text, const TextStyle& style) {
  return WidestOf(BreakLines(Shape(text, style.isRich), style, INFINITY, false)) * style.size;
}

// The first font is light for its size; the others are bold enough.
static float WeightOf(int face, bool isBold) { return float((face == 0) + isBold) / 52; }

static void Strike(TextLayout& layout, const Rectangle& box, const RichText::Span& span, uint16_t line) {
  if (!layout.strokes.empty()) {  // goes on
    TextLayout::Stroke& last = layout.strokes.back();
    if (last.line == line && last.colour == span.colour && std::abs(last.box.Right() - box.x) < .01f) {
      last.box.width += box.width;
      return;
    }
  }
  layout.strokes.push_back({box, span.colour, line});
}

static TextLayout Arrange(const ShapedText& shaped, const TextStyle& style, const std::vector<Line>& lines,
                          float scale, float capitalHeight) {
  float size = style.size * scale;
  TextLayout layout;
  layout.style = style;
  layout.size = {WidestOf(lines) * size, HeightOf(lines) * size};
  layout.scale = scale;
  layout.letters.reserve(shaped.items.size());
  float top = 0;
  size_t i = 0;
  for (const Line& line : lines) {
    float x = 0, middle = top + line.letters * size / 2,
          baseline = middle + capitalHeight * line.letters * size / 2;
    auto index = uint16_t(layout.lines.size());
    for (; i < line.end; ++i) {
      const ShapedText::Item& item = shaped.items[i];
      const RichText::Span& span = shaped.text.spans[item.span];
      float letters = SizeOf(span, style) * size, width = item.advance * letters;
      if (!span.sprite.empty()) {
        const SpriteRef& sprite = shaped.sprites.at(item.span);
        float height = kPictureSize * letters;
        if (sprite) layout.pictures.push_back({sprite, {x, middle - height / 2, width, height}, index});
      } else if (!item.isSpace && !item.endsLine) {
        layout.letters.push_back({item.glyph, x + item.offset.x * letters, baseline + item.offset.y * letters,
                                  letters, WeightOf(item.face, span.isBold), span.colour, index, item.face});
      }
      if (span.isStruck) Strike(layout, {x, baseline - letters * .32f, width, letters * .1f}, span, index);
      x += width;
    }
    layout.lines.push_back(line.width * size);
    top += (line.letters - 1 + kLineStep) * size;
  }
  return layout;
}

TextLayout Fonts::ShapeText(std::string_view text, const TextStyle& style, const TextRoom& room) {
  const ShapedText& shaped = Shape(text, style.isRich);
  std::vector<Line> lines = BreakLines(shaped, style, INFINITY, false);
  float width = WidestOf(lines) * style.size, scale = 1;
  if (room.width > 0 && width > room.width) {
    float least = room.breaks ? std::max(room.least, std::min(1.f, room.smallest / style.size)) : 0;
    scale = room.width / width;
    // Broken lines keep one size: all words fit, and all lines if the height is given.
    if (scale < least)
      for (scale = 1;; scale -= .04f) {
        bool isLast = scale < .5f;
        lines = BreakLines(shaped, style, room.width / style.size / scale, isLast);
        bool fits = WidestOf(lines) * style.size * scale <= room.width * 1.001f &&
                    (room.height <= 0 || HeightOf(lines) * style.size * scale <= room.height);
        if (fits || isLast) break;
      }
  }
  return Arrange(shaped, style, lines, scale, capitalHeight);
}

Image Fonts::PaintGlyph(Face& face, uint32_t index, Glyph& glyph) const {
  FT_GlyphSlot slot = face.outlines->glyph;
  if (FT_Load_Glyph(face.outlines, index, FT_LOAD_NO_HINTING | FT_LOAD_RENDER) != 0) return {};
  const FT_Bitmap& bitmap = slot->bitmap;
  if (bitmap.width == 0) return {};
  Image image = MakeDistanceImage({bitmap.buffer, size_t(bitmap.pitch) * bitmap.rows}, int(bitmap.width),
                                  int(bitmap.rows), Glyph::kSpread);
  glyph.offset = {float(slot->bitmap_left - Glyph::kSpread), float(-slot->bitmap_top - Glyph::kSpread)};
  glyph.size = {float(image.width), float(image.height)};
  return image;
}

const Fonts::Glyph* Fonts::FindGlyph(const TextLayout::Letter& letter) {
  Face& face = OpenFace(letter.face);
  if (!face.outlines) return nullptr;
  if (face.glyphs.size() <= letter.glyph) face.glyphs.resize(letter.glyph + 1);
  auto& glyph = face.glyphs[letter.glyph];
  if (!glyph) glyph = std::make_unique<Glyph>();
  if (glyph->isBlank) return nullptr;
  return atlas.Bring(glyph->place,
                     [&] {
                       Image image = PaintGlyph(face, letter.glyph, *glyph);
                       glyph->isBlank = image.IsEmpty();
                       return image;
                     })
             ? glyph.get()
             : nullptr;
}
