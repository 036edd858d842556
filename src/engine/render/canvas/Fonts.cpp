#include "engine/render/canvas/Fonts.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>

#include "engine/base/Log.h"
#include "engine/render/canvas/DistanceImage.h"
#include "engine/render/canvas/ShapedText.h"

static constexpr int kShapingSize = 4096;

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

// Japanese writes words from other languages with these. They stay whole.
static bool IsKatakana(char32_t c) { return (c >= U'ァ' && c <= U'ヺ') || c == U'ー'; }

static bool CanBreak(char32_t before, char32_t after) {
  if (after == ' ' || (IsKatakana(before) && IsKatakana(after))) return false;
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
        width =
            sprite ? ShapedText::kPictureSize * sprite->size.x / sprite->size.y : ShapedText::kPictureSize;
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

float Fonts::MeasureWidth(std::string_view text, const TextStyle& style) {
  return Shape(text, style.isRich).Width(style);
}

TextLayout Fonts::ShapeText(std::string_view text, const TextStyle& style, const TextRoom& room) {
  return Shape(text, style.isRich).LayOut(style, room, capitalHeight);
}

SpriteAtlas::Draft Fonts::BeginGlyph(Face& face, uint32_t index, Glyph& glyph) {
  FT_GlyphSlot slot = face.outlines->glyph;
  if (FT_Load_Glyph(face.outlines, index, FT_LOAD_NO_HINTING | FT_LOAD_RENDER) != 0) return {};
  const FT_Bitmap& bitmap = slot->bitmap;
  int width = int(bitmap.width), height = int(bitmap.rows);
  if (width == 0) return {};
  glyph.offset = {float(slot->bitmap_left - Glyph::kSpread), float(-slot->bitmap_top - Glyph::kSpread)};
  glyph.size = {float(width + 2 * Glyph::kSpread), float(height + 2 * Glyph::kSpread)};
  std::vector<uint8_t> coverage(bitmap.buffer, bitmap.buffer + size_t(bitmap.pitch) * bitmap.rows);
  return {int(glyph.size.x), int(glyph.size.y), [width, height, coverage = std::move(coverage)] {
            return MakeDistanceImage(coverage, width, height, Glyph::kSpread);
          }};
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
                       auto draft = BeginGlyph(face, letter.glyph, *glyph);
                       glyph->isBlank = draft.width == 0;
                       return draft;
                     })
             ? glyph.get()
             : nullptr;
}
