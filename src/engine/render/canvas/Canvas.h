// Collects one frame's drawing as triangles, in as few batches as the textures allow: usually one.
// Lengths are canvas units; y grows downwards and turns go clockwise. Knows no OpenGL: CanvasRenderer shows
// it.
//
//   canvas.Begin({540, 960}, .5f);
//   canvas.Save();
//   canvas.Move({60, 200});
//   canvas.DrawSprite(*sheet, {0, 0, 960, 400});
//   canvas.DrawText(fonts.ShapeText("Shop", titleStyle), {0, 0, 960, 80}, {.5, .5});
//   canvas.Restore();
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/render/canvas/CanvasTriangles.h"
#include "engine/render/canvas/Fonts.h"
#include "engine/render/canvas/SpriteAtlas.h"
#include "engine/render/canvas/SpriteStyle.h"

class Canvas {
 public:
  Canvas(SpriteAtlas& atlas, Fonts& fonts);

  void Begin(Vector2 pixels, float pixelsPerUnit);  // forgets the frame before

  // The state is kept and brought back with all that changes it.
  void Save() { states.push_back(states.back()); }
  void Restore() { states.pop_back(); }
  void Move(Vector2 by);
  void Scale(Vector2 by);
  void Turn(float degrees);
  void Fade(float alpha) { states.back().tint.a *= alpha; }
  void Tint(Colour colour) { states.back().tint = states.back().tint * colour; }
  // Fades all that is drawn until the end of the group as one picture: what lies below another part doesn't
  // show through it. Within a group, parts fade one by one.
  void BeginGroup(float alpha);
  void EndGroup();
  void Clip(const Rectangle& box);
  bool IsVisible(const Rectangle& box) const;  // false: certainly outside of the clip

  void DrawSprite(const Sprite& sprite, const Rectangle& box, const SpriteStyle& style = {});
  // A texture of its own, such as a camera's picture; its colours are multiplied by alpha.
  void DrawTexture(unsigned texture, const Rectangle& box, const SpriteStyle& style = {});
  void DrawRectangle(const Rectangle& box, Colour colour);
  void DrawArc(const Sprite::Arc& arc, float fill, Colour colour);
  // `align` places each line in the box, and the block from top to bottom: {0, .5} is left and centred.
  void DrawText(const TextLayout& text, const Rectangle& box, Vector2 align = {0, .5f});

  Vector2 Pixels() const { return pixels; }
  // Where nothing can be seen of what lies behind the canvas, in pixels: the largest such part.
  const Rectangle& Covered() const { return covered; }
  const CanvasTriangles& Shown() const { return shown; }
  // What a picture of this size must show before: batches with the texture kLayer take their parts from it.
  static constexpr unsigned kLayer = ~0u;
  const CanvasTriangles& Layer() const { return layer; }
  Vector2 LayerPixels() const { return {pixels.x, 2 * pixels.y}; }
  SpriteAtlas& Atlas() const { return atlas; }

 private:
  struct Plane {  // keeps the points that lie on its right side
    float a, b, c;
    float Distance(Vector2 p) const { return a * p.x + b * p.y + c; }
  };
  struct State {
    Vector2 x{1, 0}, y{0, 1}, origin{};  // canvas to pixels
    Rectangle clip{};                    // pixels
    std::vector<Plane> planes{};         // the edges of turned clips
    Colour tint{};

    Vector2 operator*(Vector2 p) const { return x * p.x + y * p.y + origin; }
    bool IsUpright() const { return x.y == 0 && y.x == 0 && x.x > 0 && y.y > 0; }
    float PixelsPerUnit() const { return std::sqrt(std::abs(x.x * y.y - x.y * y.x)); }
  };
  struct Brush {  // what the corners of one shape share
    unsigned texture = 0;
    CanvasVertex corner{};
  };
  struct Corner {
    Vector2 at, uv;
    float alpha = 1;
  };

  static uint8_t Byte(float share) { return uint8_t(std::clamp(share, 0.f, 1.f) * 255 + .5f); }
  Brush MakeBrush(Colour colour, float grey = 0) const;
  Vector2 UseWhite(Brush& brush) const;                                 // gives a point of the plain area
  void AddPlane(Vector2 from, Vector2 to, Vector2 inside, float more);  // in pixels
  void AddQuad(const Rectangle& box, const Rectangle& uv, const Brush& brush);
  void AddShape(std::span<const Corner> corners, const Brush& brush);  // convex, in canvas units
  CanvasVertex* AddCorners(int count, const Brush& brush);
  std::optional<Rectangle> FindRoomInLayer(const Rectangle& area) const;
  template <class Draw>
  void DrawFilled(const Rectangle& box, const SpriteStyle& style, Draw draw);
  template <class Draw>
  void ClipClockwise(Vector2 centre, float fill, Draw draw);
  int SizeFor(const Sprite& sprite, const Rectangle& box) const;
  void DrawPieces(const Sprite& sprite, const Rectangle& box, Brush brush);
  void NoteCovered(const Sprite& sprite, const Rectangle& box, const Brush& brush);
  void DrawOutline(const Sprite& sprite, const Rectangle& box, const SpriteStyle& style);
  void DrawLetter(const TextLayout::Letter& letter, Vector2 line, float outline, Colour colour);
  static Rectangle BoxWithBleed(const Sprite& sprite, const Rectangle& box);

  SpriteAtlas& atlas;
  Fonts& fonts;
  Vector2 pixels;
  Rectangle covered;
  std::vector<State> states;
  CanvasTriangles shown, layer, group;
  CanvasTriangles* drawn = &shown;  // where drawing goes
  std::vector<Rectangle> layerAreas;
  int groupDepth = 0;
  float groupAlpha = 1;
};
