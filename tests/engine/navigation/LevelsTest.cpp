#include <filesystem>
#include <fstream>

#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/content/Content.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/Ray.h"

namespace {

constexpr float kTile = 1.5f;

Vector2 Place(const Json& at) { return Vector2{at[0], at[1]} * kTile; }

std::vector<Rectangle> Areas(const Json& json) {
  std::vector<Rectangle> areas;
  for (const Json& area : json.at(0).is_array() ? json : Json::array({json})) {
    Vector2 from = Place(area), to = Place({area[2], area[3]});
    areas.push_back({from.x, from.y, to.x - from.x, to.y - from.y});
  }
  return areas;
}

struct Stop {
  std::string what;
  Vector2 place;
  std::optional<Vector2> from{};  // none: people come from the entrance
};

void Collect(std::vector<Stop>& stops, const std::string& what, const Json& list, const char* key = nullptr) {
  for (const Json& item : list)
    if (!key || item.contains(key)) stops.push_back({what, Place(key ? item[key] : item)});
}

void CollectWay(std::vector<Stop>& stops, const std::string& what, const Json& points,
                const char* key = nullptr) {
  const size_t first = stops.size();
  Collect(stops, what, points, key);
  for (size_t i = stops.size(); i-- > first;) stops[i].from = stops[std::max(i, first + 1) - 1].place;
}

// Where people of this level stand, sit and come to.
std::vector<Stop> StopsOf(const Json& level) {
  std::vector<Stop> stops;
  Collect(stops, "a table's worker", level["tables"], "worker");
  for (const Json& table : level["tables"]) Collect(stops, "a chair", table["chairs"], "at");
  for (const Json& bench : level["benches"]) Collect(stops, "a cooking point", bench["places"], "cook");
  for (const Json& staff : level["staff"]) Collect(stops, "a staff's start", staff["points"]);
  if (level["pickup"].is_object()) {
    Collect(stops, "where dishes are put", level["pickup"]["points"], "put");
    Collect(stops, "where dishes are taken", level["pickup"]["points"], "take");
  }
  if (level.contains("belt")) Collect(stops, "where dishes are laid on the belt", level["belt"]["put"]);
  if (level.contains("lane")) {
    stops.push_back({"where orders are taken", Place(level["lane"]["takeOrder"])});
    Collect(stops, "where dishes are given", level["lane"]["giveDish"]);
  } else {
    for (const char* gates : {"starts", "ends"})
      Collect(stops, "a guest's way", level["guests"][gates], "at");
  }
  if (level.contains("visitor"))
    for (const char* end : {"box", "exit"})
      stops.push_back({"the guest cook's way", Place(level["visitor"][end])});
  for (const char* way : {"in", "out"}) CollectWay(stops, "the investor's way", level["investor"][way]);
  Collect(stops, "a landing", level.value("vehicles", Json::array()), "landing");
  for (const Json& round : level.value("street", Json::array()))
    if (round["who"] == "guest") CollectWay(stops, "a passer-by's way", round["points"], "at");
  for (const Json& track : level.value("tracks", Json::array()))
    for (const Json& end : {track["way"].front(), track["way"].back()})
      stops.push_back({"a cart's stop", Place(end)});
  return stops;
}

bool LeadsOverGround(const std::vector<Vector2>& path, const NavigationMesh& ground) {
  for (size_t i = 1; i < path.size(); ++i)
    for (float share = 0; share < 1; share += 0.02f) {
      const Vector2 place = Mix(path[i - 1], path[i], share);
      if ((ground.Nearest(place) - place).Length() > 0.01f) return false;
    }
  return true;
}

struct LevelFile {
  std::string name;
  Json level;
  Vector2 entrance;
  NavigationMesh ground;
};

std::vector<LevelFile> ReadLevels() {
  std::vector<LevelFile> levels;
  for (const auto& file : std::filesystem::directory_iterator("content/levels")) {
    if (file.path().extension() != ".json") continue;
    std::ifstream text(file.path());
    const Json level = Json::parse(text);
    // Guests of the drive-through come by car; there people come in where the temporary worker leaves.
    const Vector2 entrance =
        Place(level.contains("lane") ? level["visitor"]["exit"] : level["guests"]["starts"][0]["at"]);
    const FloorPlan plan{.floors = Areas(level["floor"]["walk"]),
                         .obstacles = Areas(level["floor"]["blocked"]),
                         .margin = 0.25f};
    levels.push_back({file.path().stem().string(), level, entrance, NavigationMesh(plan, entrance)});
  }
  return levels;
}

std::vector<ModelInstance> SceneryOf(const Json& level) {
  std::vector<ModelInstance> things;
  const auto vector = [](const Json& json) { return Vector3{json[0], json[1], json[2]}; };
  for (const Json& thing : level["scenery"]) {
    if (thing["model"] == "parkBench") continue;  // where passers-by sit
    auto model = ModelLibrary::Get().Make(thing["model"].get<std::string>());
    const Json upright = {0, 0, 0}, whole = {1, 1, 1};
    model.place =
        Transform::Of(vector(thing["at"]) * kTile, Quaternion::Euler(vector(thing.value("turn", upright))),
                      vector(thing.value("stretch", whole)));
    things.push_back(std::move(model));
  }
  return things;
}

// What somebody who walks there would hit with his knees.
std::string FindThingBetween(Vector2 from, Vector2 to, const std::vector<ModelInstance>& things) {
  constexpr float kKnee = .45f;
  const Vector2 way = to - from;
  const float length = way.Length();
  if (length < .01f) return "";
  const Ray ray{{from.x, kKnee, from.y}, Vector3{way.x, 0, way.y}.Normalized()};
  for (const auto& thing : things) {
    const auto hit = HitModel(ray, thing);
    if (hit && hit->distance < length) return thing.GetModel()->name;
  }
  return "";
}

}  // namespace

TEST_CASE("in every level people reach all their places") {
  const auto levels = ReadLevels();
  CHECK(levels.size() == 15);
  for (const auto& [name, level, entrance, ground] : levels) {
    CAPTURE(name);
    for (const auto& [what, place, from] : StopsOf(level)) {
      CAPTURE(what);
      CAPTURE(place.x / kTile);
      CAPTURE(place.y / kTile);
      const auto path = ground.FindPath(entrance, place);
      CHECK((path.back() - place).Length() < 0.02f);
      CHECK(LeadsOverGround(path, ground));
    }
  }
}

TEST_CASE("in no level people walk through things, or stand in them") {
  Run run;
  ModelLibrary::Get().LoadAll(Content::Get());
  for (const auto& [name, level, entrance, ground] : ReadLevels()) {
    CAPTURE(name);
    const auto things = SceneryOf(level);
    for (const auto& [what, place, from] : StopsOf(level)) {
      const auto path = ground.FindPath(from.value_or(entrance), place);
      for (size_t i = 1; i < path.size(); ++i) {
        const auto thing = FindThingBetween(path[i - 1], path[i], things);
        CHECK_MESSAGE(thing == "", "on the way to ", what, " ", place.x / kTile, " ", place.y / kTile,
                      ", at ", path[i].x / kTile, " ", path[i].y / kTile);
      }
    }
  }
}
