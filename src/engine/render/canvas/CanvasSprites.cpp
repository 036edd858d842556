// The canvas's drawing of sprites, textures and arcs.
#include <algorithm>
#include <cmath>

#include "engine/render/canvas/Canvas.h"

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
  if (box.width <= 0 || box.height <= 0 || sprite.image.IsEmpty() || !IsVisible(BoxWithBleed(sprite, box)) ||
      !atlas.Bring(sprite.place, sprite.image, SizeFor(sprite, box)))
    return;
  Brush brush = MakeBrush(style.tint, style.grey);
  if (sprite.solid != Edges{} && style.fill == 1) NoteCovered(sprite, box, brush);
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

// By how much the sprite's parts grow or shrink in this box. Edges that keep their size shrink only if they
// must.
static Vector2 Stretch(const Sprite& sprite, const Rectangle& box) {
  const Edges& slice = sprite.slice;
  if (!sprite.IsSliced()) return {box.width / sprite.size.x, box.height / sprite.size.y};
  float k = std::min({1.f, box.width / (slice.left + slice.right), box.height / (slice.top + slice.bottom)});
  return {k, k};
}

void Canvas::NoteCovered(const Sprite& sprite, const Rectangle& inner, const Brush& brush) {
  const State& state = states.back();
  if (drawn != &shown || brush.corner.colour[3] < 255 || !state.IsUpright() || !state.planes.empty()) return;
  Rectangle box = BoxWithBleed(sprite, inner);
  auto [left, top, right, bottom] = sprite.solid;
  Vector2 k = Stretch(sprite, box);
  Vector2 from = state * Vector2{box.x + left * k.x, box.y + top * k.y};
  Vector2 to = state * Vector2{box.Right() - right * k.x, box.Bottom() - bottom * k.y};
  Rectangle part = Rectangle{from.x, from.y, to.x - from.x, to.y - from.y}.Within(state.clip);
  if (part.width * part.height > covered.width * covered.height) covered = part;
  if (part == Rectangle{0, 0, pixels.x, pixels.y}) shown.Clear();  // all that is below
}

// How often a picture may be halved that has so many pixels for one of the screen.
static int Halvings(float pixels, int most) {
  int count = 0;
  while (count < most && pixels > 1.6f * float(1 << count)) ++count;
  return count;
}

// The smallest of the picture's sizes that looks sharp. Windows that open by growing want the final one at
// once.
int Canvas::SizeFor(const Sprite& sprite, const Rectangle& inner) const {
  Vector2 k = Stretch(sprite, BoxWithBleed(sprite, inner));
  float pixelsPerUnit = std::max(states.front().PixelsPerUnit(), states.back().PixelsPerUnit());
  float pixels = float(sprite.image.Width(0)) / sprite.size.x / std::min(k.x, k.y) / pixelsPerUnit;
  return Halvings(pixels, sprite.image.Count() - 1);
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
  const AtlasPlace& place = *sprite.place;
  Vector2 texels{float(place.width) / sprite.size.x, float(place.height) / sprite.size.y};  // per unit
  Vector2 k = Stretch(sprite, box);

  // Pictures that are much larger than on the screen are taken from a smaller level.
  float shrunk = texels.x / std::min(k.x, k.y) / states.back().PixelsPerUnit();
  int level = Halvings(shrunk, place.levels - 1);
  float more = std::min(std::max(1.f, shrunk) / 2, SpriteAtlas::kMargin - float(1 << level) / 2);
  Cuts across = CutAxis(box.x, box.width, slice.left, slice.right, k.x, texels.x, place.width, more);
  Cuts down = CutAxis(box.y, box.height, slice.top, slice.bottom, k.y, texels.y, place.height, more);

  brush.corner.page = uint8_t(place.page * SpriteAtlas::kLevels + level);
  auto uv = [&](float x, float y, float width, float height) {
    constexpr float kShare = 1.f / SpriteAtlas::kPageSize;
    return Rectangle{(float(place.x) + x) * kShare, (float(place.y) + y) * kShare, width * kShare,
                     height * kShare};
  };
  if (!sprite.IsSliced()) {
    Rectangle whole{across.to[0], down.to[0], across.to[3] - across.to[0], down.to[3] - down.to[0]};
    return AddQuad(whole, uv(-more, -more, float(place.width) + 2 * more, float(place.height) + 2 * more),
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
