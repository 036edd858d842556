#include "engine/render/canvas/Canvas.h"

#include <array>

Canvas::Canvas(SpriteAtlas& atlas, Fonts& fonts) : atlas(atlas), fonts(fonts) { Begin({1080, 1920}, 1); }

void Canvas::Begin(Vector2 newPixels, float pixelsPerUnit) {
  pixels = newPixels;
  covered = {};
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
  brush.corner.grey = Byte(grey);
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
