#include "packing/MapPictures.h"

#include <random>

#include <nlohmann/json.hpp>

using nlohmann::json;

namespace {

constexpr float kUnit = 82;      // points of the map for a unit of the models
constexpr float kPixels = .75f;  // for a point

using Points = std::vector<Vector2>;

// A smooth line through the points, a step for each few points of the map.
Points Smooth(const Points& corners, float step) {
  Points line;
  for (size_t i = 0; i + 1 < corners.size(); ++i) {
    Vector2 before = corners[i > 0 ? i - 1 : 0], from = corners[i], to = corners[i + 1];
    Vector2 after = corners[std::min(i + 2, corners.size() - 1)];
    int count = std::max(1, int((to - from).Length() / step));
    for (int n = 0; n < count; ++n) {
      float t = float(n) / float(count), t2 = t * t, t3 = t2 * t;
      line.push_back((from * 2 + (to - before) * t + (before * 2 - from * 5 + to * 4 - after) * t2 +
                      (from * 3 - before - to * 3 + after) * t3) *
                     .5f);
    }
  }
  return line;
}

Points ReadPoints(const json& data) {
  Points points;
  for (auto& point : data) points.push_back({point[0], point[1]});
  return points;
}

class MapScene {
 public:
  MapScene(ModelPictures& models, const json& map, const json& road)
      : models(models), map(map), road(Smooth(ReadPoints(road["road"]), 7)) {
    if (map.contains("water")) water = Smooth(ReadPoints(map["water"]["path"]), 14);
  }

  void AddGround() {
    Add("slab", kMapSize * .5f, {60, 1, 90}, {{"tint", map["ground"]}}).place.origin.y =
        -.5f * models.Scale();
    if (water.empty()) return;
    float width = map["water"]["width"].get<float>() / kUnit / 2;
    AddLine(water, width + .3f, "pavingDark", -.22f);
    AddLine(water, width, "water", -.2f);
    AddLine(water, width * .55f, "sky", -.19f);
  }

  void AddThings() {
    auto colours = map.value("road", std::array<std::string, 2>{"#fff0d3", "pavingDark"});
    AddLine(road, .62f, colours[1], -.11f);
    AddLine(road, .5f, colours[0], -.09f);
    for (auto& thing : map["things"]) {
      auto slots = thing.value("slots", ModelSlots{});
      if (thing.contains("tint")) slots["tint"] = thing["tint"];
      float size = thing.value("size", 1.f);
      Vector2 at{thing["at"][0], thing["at"][1]};
      Add(thing["model"], at, {size, size, size}, slots, thing.value("turn", 0.f));
      taken.push_back(at);
    }
    for (auto& [model, count] : map["scatter"].items()) Scatter(model, count);
  }

  // They frame the map and leave its middle free.
  void AddClouds() {
    for (int i = 0, count = map.value("clouds", 9); i < count; ++i) {
      float side = i % 2 ? 1 : -1, out = map.contains("clouds") ? Random(.15f, .55f) : Random(.5f, .62f);
      float size = Random(.9f, 1.6f);
      Add("cloud", {(.5f + side * out) * kMapSize.x, (float(i) + Random(0, 1)) / float(count) * kMapSize.y},
          {size, size, size});
    }
  }

  std::vector<ModelInstance> things;

 private:
  ModelInstance& Add(const std::string& model, Vector2 at, Vector3 stretch = {1, 1, 1},
                     const ModelSlots& slots = {}, float turn = 0) {
    auto& thing = things.emplace_back(models.Make({.model = model, .slots = slots, .pose = ""}));
    Vector2 middle = at - kMapSize * .5f;
    Vector3 place =
        Vector3{middle.x, 0, middle.y / std::sin(kMapPitch * kDegrees)} * (models.Scale() / kUnit);
    thing.place = Transform::Of(place, Quaternion::About({0, 1, 0}, turn), stretch);
    return thing;
  }

  void AddLine(const Points& line, float radius, const std::string& colour, float height) {
    for (auto point : line) {
      Add("roadDot", point, {radius, 1, radius}, {{"tint", colour}}).place.origin.y = height * models.Scale();
    }
  }

  void Scatter(const std::string& model, int count) {
    static constexpr const char* kColours[] = {"coral", "mango", "white", "blush"};
    bool isSmall = model == "flower" || model == "wave";
    for (int tries = 0; count > 0 && tries < 4000; ++tries) {
      Vector2 at{Random(-40, kMapSize.x + 40), Random(-20, kMapSize.y + 40)};
      if (!IsFree(at, isSmall)) continue;
      float size = Random(.75f, 1.15f);
      Add(model, at, {size, size, size}, {{"tint", model == "wave" ? "white" : kColours[count % 4]}},
          model == "wave" ? 0 : Random(0, 360));
      if (!isSmall) taken.push_back(at);
      --count;
    }
  }

  bool IsFree(Vector2 at, bool isSmall) const {
    auto isFar = [&](const Points& points, float distance) {
      return std::ranges::none_of(points, [&](Vector2 point) { return (point - at).Length() < distance; });
    };
    float shore = water.empty() ? 0 : map["water"]["width"].get<float>() / 2;
    return isFar(road, isSmall ? 62 : 95) && isFar(water, shore + 45) && isFar(taken, isSmall ? 40 : 82);
  }

  // The same everywhere, unlike the library's own distributions.
  float Random(float low, float high) { return low + (high - low) * float(random()) / float(random.max()); }

  ModelPictures& models;
  const json& map;
  Points road, water, taken;
  std::minstd_rand random{7};
};

WorldView ViewOf(const ModelPictures& models, const json& map) {
  WorldView view;
  view.camera = Camera::LookingAt({}, kMapPitch, 0, 80);
  view.camera.height = kMapSize.y / kUnit * models.Scale();
  view.camera.screen = kMapSize * kPixels;
  view.light = models.UsualLight();
  if (map.contains("light")) view.light.Read(map["light"], models.Scale());
  return view;
}

// The shadows that a transparent layer throws on the ground below it: dark where white ground got darker.
void AddShadows(Image& layer, const Image& onWhite) {
  int brightest = 1;
  for (size_t i = 0; i < layer.pixels.size(); i += 4) {
    if (layer.pixels[i + 3] == 0) brightest = std::max<int>(brightest, onWhite.pixels[i + 1]);
  }
  for (size_t i = 0; i < layer.pixels.size(); i += 4) {
    auto* pixel = &layer.pixels[i];
    float alpha = float(pixel[3]) / 255, ground = float(onWhite.pixels[i + 1]) / float(brightest);
    if (alpha == 1) continue;
    float shadow = alpha > 0 ? 0 : std::clamp(1 - ground, 0.f, 1.f);
    if (shadow < .03f) continue;
    pixel[0] = 0x3d, pixel[1] = 0x2f, pixel[2] = 0x3a;
    pixel[3] = uint8_t(shadow * 255);
  }
}

}  // namespace

Image DrawMap(ModelPictures& models, const std::string& mapText, const std::string& roadText,
              MapLayer layer) {
  auto map = json::parse(mapText), road = json::parse(roadText);
  auto view = ViewOf(models, map);
  MapScene scene(models, map, road);
  if (layer == MapLayer::Low) scene.AddGround();
  if (layer == MapLayer::Middle) scene.AddThings();
  if (layer == MapLayer::High) scene.AddClouds();
  auto image = models.Render(scene.things, view);
  if (layer != MapLayer::Middle) return image;
  auto white = models.Make({.model = "slab", .slots = {{"tint", "white"}}, .pose = ""});
  white.place = Transform::Of({0, -.2f * models.Scale(), 0}, {}, {60, 1, 90});
  scene.things.push_back(white);
  AddShadows(image, models.Render(scene.things, view));
  return image;
}
