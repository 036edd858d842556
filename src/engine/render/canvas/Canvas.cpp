#include "engine/render/canvas/Canvas.h"

#include <array>

static uint8_t Byte(float share) { return uint8_t(std::clamp(share, 0.f, 1.f) * 255 + .5f); }

Canvas::Canvas(SpriteAtlas& atlas, Fonts& fonts) : atlas(atlas), fonts(fonts) { Begin({1080, 1920}, 1); }

void Canvas::Begin(Vector2 newPixels, float pixelsPerUnit) {
  pixels = newPixels;
  shown.Clear();
  layer.Clear();
  layerAreas.clear();
  states.clear();
  State& state = states.emplace_back();
  state.x.x = state.y.y = pixelsPerUnit;
  state.clip = {0, 0, pixels.x, pixels.y};
  atlas.EndFrame();
}

void Canvas::Move(Vector2 by) {
  State& state = states.back();
  state.origin = state * by;
}

void Canvas::Scale(Vector2 by) {
  State& state = states.back();
  state.x = state.x * by.x;
  state.y = state.y * by.y;
}

void Canvas::Turn(float degrees) {
  if (degrees == 0) return;
  State& state = states.back();
  float c = std::cos(degrees * kDegrees), s = std::sin(degrees * kDegrees);
  Vector2 x = state.x * c + state.y * s;
  state.y = state.y * c - state.x * s;
  state.x = x;
}

static Rectangle BoundsOf(const std::array<Vector2, 4>& corners) {
  auto [left, right] = std::ranges::minmax(corners, {}, &Vector2::x);
  auto [top, bottom] = std::ranges::minmax(corners, {}, &Vector2::y);
  return {left.x, top.y, right.x - left.x, bottom.y - top.y};
}

static std::array<Vector2, 4> CornersOf(const Rectangle& box) {
  return {{{box.x, box.y}, {box.Right(), box.y}, {box.Right(), box.Bottom()}, {box.x, box.Bottom()}}};
}

void Canvas::Clip(const Rectangle& box) {
  State& state = states.back();
  auto corners = CornersOf(box);
  for (Vector2& corner : corners) corner = state * corner;
  state.clip = state.clip.Within(BoundsOf(corners));
  if (state.IsUpright()) return;
  Vector2 centre = state * box.Centre();
  for (int i = 0; i < 4; ++i) AddPlane(corners[i], corners[(i + 1) % 4], centre, 0);
}

void Canvas::AddPlane(Vector2 from, Vector2 to, Vector2 inside, float more) {
  Vector2 along = to - from;
  float length = along.Length();
  if (length == 0) return;
  Plane plane{-along.y / length, along.x / length, 0};
  plane.c = -plane.Distance(from);
  if (plane.Distance(inside) < 0) plane = {-plane.a, -plane.b, -plane.c};
  plane.c += more;
  states.back().planes.push_back(plane);
}

bool Canvas::IsVisible(const Rectangle& box) const {
  const State& state = states.back();
  const Rectangle& clip = state.clip;
  if (state.IsUpright()) {
    Vector2 from = state * Vector2{box.x, box.y}, to = state * Vector2{box.Right(), box.Bottom()};
    return from.x < clip.Right() && from.y < clip.Bottom() && to.x > clip.x && to.y > clip.y;
  }
  auto corners = CornersOf(box);
  for (Vector2& corner : corners) corner = state * corner;
  Rectangle seen = BoundsOf(corners).Within(clip);
  return seen.width > 0 && seen.height > 0;
}

Canvas::Brush Canvas::MakeBrush(Colour colour, float grey) const {
  const State& state = states.back();
  Colour c = colour * state.tint;
  Brush brush;
  brush.corner.colour = {Byte(c.r * c.a), Byte(c.g * c.a), Byte(c.b * c.a), Byte(c.a)};
  brush.corner.grey = Byte(std::max(grey, state.grey));
  return brush;
}

CanvasVertex* Canvas::AddCorners(int count, const Brush& brush) {
  return drawn->AddShape(count, brush.texture, brush.corner);
}

void Canvas::AddQuad(const Rectangle& box, const Rectangle& uv, const Brush& brush) {
  const State& state = states.back();
  if (!state.IsUpright() || !state.planes.empty()) {
    auto corners = CornersOf(box), uvs = CornersOf(uv);
    AddShape({{{corners[0], uvs[0]}, {corners[1], uvs[1]}, {corners[2], uvs[2]}, {corners[3], uvs[3]}}},
             brush);
    return;
  }
  Vector2 from = state * Vector2{box.x, box.y}, to = state * Vector2{box.Right(), box.Bottom()};
  Vector2 uvFrom{uv.x, uv.y}, uvTo{uv.Right(), uv.Bottom()};
  const Rectangle& clip = state.clip;
  if (from.x >= clip.Right() || from.y >= clip.Bottom() || to.x <= clip.x || to.y <= clip.y) return;
  auto cut = [](float& from, float& to, float& uvFrom, float& uvTo, float least, float most) {
    if (from >= least && to <= most) return;
    float step = (uvTo - uvFrom) / (to - from);
    if (from < least) uvFrom += (least - from) * step, from = least;
    if (to > most) uvTo -= (to - most) * step, to = most;
  };
  cut(from.x, to.x, uvFrom.x, uvTo.x, clip.x, clip.Right());
  cut(from.y, to.y, uvFrom.y, uvTo.y, clip.y, clip.Bottom());
  CanvasVertex* corners = AddCorners(4, brush);
  corners[0].at = from, corners[0].uv = uvFrom;
  corners[1].at = {to.x, from.y}, corners[1].uv = {uvTo.x, uvFrom.y};
  corners[2].at = to, corners[2].uv = uvTo;
  corners[3].at = {from.x, to.y}, corners[3].uv = {uvFrom.x, uvTo.y};
}

void Canvas::AddShape(std::span<const Corner> corners, const Brush& brush) {
  const State& state = states.back();
  static constexpr size_t kMost = 32;  // each cut adds one corner at most
  std::array<Corner, kMost> shape, cut;
  size_t count = 0;
  for (const Corner& corner : corners) shape[count++] = {state * corner.at, corner.uv, corner.alpha};

  auto keep = [&](const Plane& plane) {
    auto inside = [&](const Corner& corner) { return plane.Distance(corner.at) >= 0; };
    if (std::all_of(shape.begin(), shape.begin() + count, inside)) return;
    size_t kept = 0;
    for (size_t i = 0; i < count && kept + 2 < kMost; ++i) {
      const Corner &p = shape[i], &q = shape[(i + 1) % count];
      float inP = plane.Distance(p.at), inQ = plane.Distance(q.at);
      if (inP >= 0) cut[kept++] = p;
      if ((inP < 0) == (inQ < 0)) continue;
      float t = inP / (inP - inQ);
      cut[kept++] = {Mix(p.at, q.at, t), Mix(p.uv, q.uv, t), Mix(p.alpha, q.alpha, t)};
    }
    std::swap(shape, cut);
    count = kept;
  };
  const Rectangle& clip = state.clip;
  for (const Plane& plane :
       {Plane{1, 0, -clip.x}, Plane{-1, 0, clip.Right()}, Plane{0, 1, -clip.y}, Plane{0, -1, clip.Bottom()}})
    keep(plane);
  for (const Plane& plane : state.planes) keep(plane);
  if (count < 3) return;

  CanvasVertex* vertex = AddCorners(int(count), brush);
  for (const Corner& corner : std::span(shape).first(count)) {
    vertex->at = corner.at;
    vertex->uv = corner.uv;
    for (uint8_t& part : vertex->colour) part = uint8_t(float(part) * corner.alpha + .5f);
    ++vertex;
  }
}

void Canvas::BeginGroup(float alpha) {
  if (groupDepth++ > 0) return Fade(alpha);
  groupAlpha = alpha;
  group.Clear();
  drawn = &group;
}

void Canvas::EndGroup() {
  if (--groupDepth > 0) return;
  drawn = &shown;
  Rectangle bounds = group.Bounds();
  float left = std::floor(bounds.x), top = std::floor(bounds.y);
  Rectangle area{left, top, std::ceil(bounds.Right()) - left, std::ceil(bounds.Bottom()) - top};
  bool isOneShape = group.vertices.size() <= 4;
  auto room = isOneShape ? std::nullopt : FindRoomInLayer(area);
  if (!room) return shown.Add(group, groupAlpha);

  for (auto& vertex : group.vertices) vertex.at.y += room->y - top;
  layer.Add(group, 1);
  layerAreas.push_back(*room);
  uint8_t alpha = Byte(groupAlpha);
  auto corners = CornersOf(area), uvs = CornersOf(*room);
  CanvasVertex* vertex = shown.AddShape(4, kLayer, {.colour = {alpha, alpha, alpha, alpha}});
  for (int i = 0; i < 4; ++i, ++vertex) {
    vertex->at = corners[size_t(i)];
    vertex->uv = {uvs[size_t(i)].x / LayerPixels().x, 1 - uvs[size_t(i)].y / LayerPixels().y};
  }
}

// At its own place, or below all others.
std::optional<Rectangle> Canvas::FindRoomInLayer(const Rectangle& area) const {
  Rectangle room = area;
  float bottom = 0;
  bool isFree = true;
  for (auto& taken : layerAreas) {
    Rectangle common = taken.Within(area);
    isFree &= common.width <= 0 || common.height <= 0;
    bottom = std::max(bottom, taken.Bottom());
  }
  if (!isFree) room.y = bottom;
  if (room.Bottom() > LayerPixels().y) return {};
  return room;
}

void Canvas::DrawRectangle(const Rectangle& box, Colour colour) {
  Brush brush = MakeBrush(colour);
  Vector2 uv = UseWhite(brush);
  AddQuad(box, {uv.x, uv.y, 0, 0}, brush);
}

Vector2 Canvas::UseWhite(Brush& brush) const {
  const AtlasPlace& white = atlas.White();
  brush.corner.page = uint8_t(white.page * SpriteAtlas::kLevels);
  return Vector2{white.x + 4.f, white.y + 4.f} * (1.f / SpriteAtlas::kPageSize);
}

// A plane keeps half of the circle: what goes further is drawn as the right half and the rest.
template <class Draw>
void Canvas::ClipClockwise(Vector2 centre, float fill, Draw draw) {
  static constexpr float kMore = .5f;  // pixels: slices side by side show no gap
  const State whole = states.back();
  float angle = fill * 360 * kDegrees;
  Vector2 out{std::sin(angle), -std::cos(angle)}, back{out.y, -out.x};
  auto pixel = [&](float x, float y) { return whole * (centre + Vector2{x, y}); };
  Vector2 middle = whole * centre, end = pixel(out.x, out.y), before = pixel(back.x, back.y);
  bool isMore = fill > .5f;
  AddPlane(pixel(0, -1), middle, pixel(1, 0), isMore ? 0 : kMore);
  if (isMore) {
    draw();
    states.back() = whole;
    AddPlane(pixel(0, -1), middle, pixel(-1, 0), 0);
  }
  AddPlane(middle, end, before, kMore);
}

// Draws with the part cut off that the filling leaves out.
template <class Draw>
void Canvas::DrawFilled(const Rectangle& box, const SpriteStyle& style, Draw draw) {
  float fill = std::clamp(style.fill, 0.f, 1.f);
  if (fill == 0) return;
  if (fill == 1 || style.filling == SpriteStyle::Whole) return draw();
  static constexpr float kFar = 1000;  // bleed and edges stay
  Save();
  if (style.filling == SpriteStyle::FromLeft)
    Clip({box.x - kFar, box.y - kFar, kFar + box.width * fill, box.height + 2 * kFar});
  else if (style.filling == SpriteStyle::FromBottom)
    Clip({box.x - kFar, box.Bottom() - box.height * fill, box.width + 2 * kFar, kFar + box.height * fill});
  else
    ClipClockwise(box.Centre(), fill, draw);
  draw();
  Restore();
}

void Canvas::DrawTexture(unsigned texture, const Rectangle& box, const SpriteStyle& style) {
  Brush brush = MakeBrush(style.tint, style.grey);
  brush.texture = texture;
  DrawFilled(box, style, [&] { AddQuad(box, {0, 0, 1, 1}, brush); });
}

void Canvas::DrawSprite(const Sprite& sprite, const Rectangle& box, const SpriteStyle& style) {
  if (box.width <= 0 || box.height <= 0 || !IsVisible(BoxWithBleed(sprite, box)) ||
      !atlas.Bring(sprite.place, sprite.image))
    return;
  Brush brush = MakeBrush(style.tint, style.grey);
  if (style.outline > 0) DrawOutline(sprite, box, style);
  if (sprite.arc.outer <= 0) return DrawFilled(box, style, [&] { DrawPieces(sprite, box, brush); });

  DrawPieces(sprite, box, brush);
  Save();
  Move({box.x, box.y});
  Scale({box.width / sprite.size.x, box.height / sprite.size.y});
  DrawArc(sprite.arc, style.fill, style.arcColour);
  Restore();
}

// The sprite's silhouette, moved around in a circle.
void Canvas::DrawOutline(const Sprite& sprite, const Rectangle& box, const SpriteStyle& style) {
  static constexpr int kTurns = 16;
  Brush brush = MakeBrush(style.outlineColour);
  brush.corner.edge = 128;
  brush.corner.slope = 2;
  for (int i = 0; i < kTurns; ++i) {
    float angle = 360.f / kTurns * float(i) * kDegrees;
    Vector2 by = Vector2{std::cos(angle), std::sin(angle)} * style.outline;
    DrawPieces(sprite, {box.x + by.x, box.y + by.y, box.width, box.height}, brush);
  }
}

Rectangle Canvas::BoxWithBleed(const Sprite& sprite, const Rectangle& box) {
  const Edges& bleed = sprite.bleed;
  return {box.x - bleed.left, box.y - bleed.top, box.width + bleed.left + bleed.right,
          box.height + bleed.top + bleed.bottom};
}

namespace {
// One axis of a stretched picture: where its pieces begin and end on the canvas (in units) and in the picture
// (in pixels).
struct Cuts {
  std::array<float, 4> to, from;
  float From(int i) const { return from[i + 1] - from[i]; }
  float To(int i) const { return to[i + 1] - to[i]; }
};
}  // namespace

// Art fades out in the clear pixels around it: a little more on each side shows smooth edges.
static Cuts CutAxis(float start, float length, float first, float last, float k, float texels, int pixels,
                    float more) {
  float edge = more * k / texels;
  return {{start - edge, start + first * k, start + length - last * k, start + length + edge},
          {-more, first * texels, float(pixels) - last * texels, float(pixels) + more}};
}

void Canvas::DrawPieces(const Sprite& sprite, const Rectangle& inner, Brush brush) {
  Rectangle box = BoxWithBleed(sprite, inner);
  const Edges& slice = sprite.slice;
  const Image& image = sprite.image;
  Vector2 texels{float(image.width) / sprite.size.x, float(image.height) / sprite.size.y};  // per unit
  Vector2 k{box.width / sprite.size.x, box.height / sprite.size.y};
  if (sprite.IsSliced())
    k.x = k.y =
        std::min({1.f, box.width / (slice.left + slice.right), box.height / (slice.top + slice.bottom)});

  // Pictures that are much larger than on the screen are taken from a smaller level.
  float shrunk = texels.x / std::min(k.x, k.y) / states.back().PixelsPerUnit();
  int level = 0;
  while (level + 1 < SpriteAtlas::kLevels && shrunk > 1.6f * float(1 << level)) ++level;
  float more = std::min(std::max(1.f, shrunk) / 2, SpriteAtlas::kMargin - float(1 << level) / 2);
  Cuts across = CutAxis(box.x, box.width, slice.left, slice.right, k.x, texels.x, image.width, more);
  Cuts down = CutAxis(box.y, box.height, slice.top, slice.bottom, k.y, texels.y, image.height, more);

  const AtlasPlace& place = *sprite.place;
  brush.corner.page = uint8_t(place.page * SpriteAtlas::kLevels + level);
  auto uv = [&](float x, float y, float width, float height) {
    constexpr float kShare = 1.f / SpriteAtlas::kPageSize;
    return Rectangle{(float(place.x) + x) * kShare, (float(place.y) + y) * kShare, width * kShare,
                     height * kShare};
  };
  if (!sprite.IsSliced()) {
    Rectangle whole{across.to[0], down.to[0], across.to[3] - across.to[0], down.to[3] - down.to[0]};
    return AddQuad(whole, uv(-more, -more, float(image.width) + 2 * more, float(image.height) + 2 * more),
                   brush);
  }
  for (int j = 0; j < 3; ++j)
    for (int i = 0; i < 3; ++i) {
      if (across.To(i) <= 0 || down.To(j) <= 0 || across.From(i) <= 0 || down.From(j) <= 0) continue;
      int times = i == 1 && sprite.tileX
                      ? std::max(1, int(std::lround(across.To(1) * texels.x / across.From(1))))
                      : 1;
      float width = across.To(i) / float(times);
      Rectangle from = uv(across.from[i], down.from[j], across.From(i), down.From(j));
      for (int n = 0; n < times; ++n)
        AddQuad({across.to[i] + width * float(n), down.to[j], width, down.To(j)}, from, brush);
    }
}

void Canvas::DrawArc(const Sprite::Arc& arc, float fill, Colour colour) {
  fill = std::clamp(fill, 0.f, 1.f);
  if (fill == 0 || arc.outer <= 0) return;
  Brush brush = MakeBrush(colour);
  Vector2 uv = UseWhite(brush);
  float soft = .5f / states.back().PixelsPerUnit();  // the edge fades over one pixel
  float angle = fill * 360 * kDegrees;
  int steps = std::max(2, int(std::ceil(angle / (2 * std::acos(1 - std::min(.5f, .2f * soft / arc.outer))))));
  struct Ring {
    float radius, alpha;
  };
  std::array<Ring, 4> rings{
      {{arc.inner - soft, 0}, {arc.inner + soft, 1}, {arc.outer - soft, 1}, {arc.outer + soft, 0}}};
  if (arc.inner <= 0) rings[0] = rings[1] = {0, 1};

  // The arc's ends fade too, along the circle.
  auto corner = [&](const Ring& ring, float at, float along, float alpha) {
    Vector2 out{std::sin(at), -std::cos(at)}, on{-out.y, out.x};
    return Corner{arc.centre + out * ring.radius + on * along, uv, ring.alpha * alpha};
  };
  auto strip = [&](float from, float fromAlong, float fromAlpha, float to, float toAlong, float toAlpha) {
    for (int i = 0; i < 3; ++i) {
      if (rings[i].radius == rings[i + 1].radius) continue;
      AddShape(
          {{corner(rings[i], from, fromAlong, fromAlpha), corner(rings[i + 1], from, fromAlong, fromAlpha),
            corner(rings[i + 1], to, toAlong, toAlpha), corner(rings[i], to, toAlong, toAlpha)}},
          brush);
    }
  };
  for (int i = 0; i < steps; ++i) {
    float from = angle * float(i) / float(steps), to = angle * float(i + 1) / float(steps);
    strip(from, 0, 1, to, 0, 1);
  }
  if (fill == 1) return;
  strip(0, -2 * soft, 0, 0, 0, 1);
  strip(angle, 0, 1, angle, 2 * soft, 0);
}

void Canvas::DrawText(const TextLayout& text, const Rectangle& box, Vector2 align) {
  const TextStyle& style = text.style;
  Vector2 top{box.x, box.y + std::max(0.f, box.height - text.size.y) * align.y};
  float around = style.size;  // letters reach out of their lines
  if (!IsVisible({top.x - around, top.y - around, std::max(box.width, text.size.x) + 2 * around,
                  text.size.y + 2 * around}))
    return;
  auto startOf = [&](int line) {
    return top + Vector2{std::max(0.f, box.width - text.lines[line]) * align.x, 0};
  };
  auto paint = [&](float outline, float down, std::optional<Colour> colour) {
    for (const TextLayout::Letter& letter : text.letters)
      DrawLetter(letter, startOf(letter.line) + Vector2{0, down}, outline,
                 colour ? *colour : letter.colour.value_or(style.colour));
    for (const TextLayout::Stroke& stroke : text.strokes) {
      Vector2 start = startOf(stroke.line) + Vector2{stroke.box.x - outline, stroke.box.y - outline + down};
      DrawRectangle({start.x, start.y, stroke.box.width + 2 * outline, stroke.box.height + 2 * outline},
                    colour ? *colour : stroke.colour.value_or(style.colour));
    }
  };
  if (style.outline > 0) {  // all outlines lie below all letters
    paint(style.outline, std::max(2.f, .7f * style.outline), style.outlineColour);
    paint(style.outline, 0, style.outlineColour);
  }
  paint(0, 0, {});
  for (const TextLayout::Picture& picture : text.pictures) {
    Vector2 start = startOf(picture.line) + Vector2{picture.box.x, picture.box.y};
    DrawSprite(*picture.sprite, {start.x, start.y, picture.box.width, picture.box.height});
  }
}

void Canvas::DrawLetter(const TextLayout::Letter& letter, Vector2 line, float outline, Colour colour) {
  using Glyph = Fonts::Glyph;
  const Glyph* glyph = fonts.FindGlyph(letter);
  if (!glyph) return;
  // The picture has `kSize` pixels for a letter size, whatever that is now.
  float unit = letter.size / Glyph::kSize, pixel = 1 / (unit * states.back().PixelsPerUnit());
  float wider = std::min((outline + letter.size * letter.weight) / unit, Glyph::kSpread - pixel);
  Brush brush = MakeBrush(colour);
  brush.corner.page = uint8_t(glyph->place->page * SpriteAtlas::kLevels);
  brush.corner.edge = Byte(.5f - wider / (2 * Glyph::kSpread));
  brush.corner.slope = uint8_t(std::clamp(2 * 2 * Glyph::kSpread / pixel, 1.f, 255.f));

  float cut = Glyph::kSpread - wider - pixel;  // the clear part of the picture's margin
  Vector2 size = glyph->size - Vector2{2 * cut, 2 * cut}, start = glyph->offset + Vector2{cut, cut};
  Vector2 at = line + Vector2{letter.x, letter.y} + start * unit;
  constexpr float kShare = 1.f / SpriteAtlas::kPageSize;
  AddQuad({at.x, at.y, size.x * unit, size.y * unit},
          {(float(glyph->place->x) + cut) * kShare, (float(glyph->place->y) + cut) * kShare, size.x * kShare,
           size.y * kShare},
          brush);
}
