#include <filesystem>
#include <fstream>

#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/navigation/NavigationMesh.h"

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
};

void Collect(std::vector<Stop>& stops, const std::string& what, const Json& list, const char* key = nullptr) {
  for (const Json& item : list)
    if (!key || item.contains(key)) stops.push_back({what, Place(key ? item[key] : item)});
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
  for (const char* way : {"in", "out"}) Collect(stops, "the investor's way", level["investor"][way]);
  Collect(stops, "a landing", level.value("vehicles", Json::array()), "landing");
  for (const Json& round : level.value("street", Json::array()))
    if (round["who"] == "guest") Collect(stops, "a passer-by's way", round["points"], "at");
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

}  // namespace

TEST_CASE("in every level people reach all their places") {
  int levels = 0;
  for (const auto& file : std::filesystem::directory_iterator("content/levels")) {
    if (file.path().extension() != ".json") continue;
    CAPTURE(file.path().string());
    std::ifstream text(file.path());
    const Json level = Json::parse(text);
    // Guests of the drive-through come by car; there people come in where the temporary worker leaves.
    const Vector2 start =
        Place(level.contains("lane") ? level["visitor"]["exit"] : level["guests"]["starts"][0]["at"]);
    const NavigationMesh mesh({.floors = Areas(level["floor"]["walk"]),
                               .obstacles = Areas(level["floor"]["blocked"]),
                               .margin = 0.25f},
                              start);
    for (const auto& [what, place] : StopsOf(level)) {
      CAPTURE(what);
      CAPTURE(place.x / kTile);
      CAPTURE(place.y / kTile);
      const auto path = mesh.FindPath(start, place);
      CHECK((path.back() - place).Length() < 0.02f);
      CHECK(LeadsOverGround(path, mesh));
    }
    ++levels;
  }
  CHECK(levels == 15);
}
