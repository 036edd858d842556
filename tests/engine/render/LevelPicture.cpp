#include "engine/render/LevelPicture.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include <nlohmann/json.hpp>

#include "engine/render/MergeModels.h"

using nlohmann::json;

namespace {

class Stage {
 public:
  Stage(ModelLibrary& library, LevelPicture& picture, const json& level)
      : library(library), picture(picture), level(level) {}

  void Furnish() {
    std::vector<ModelInstance> fixed;
    for (auto& thing : level["scenery"]) {
      ModelInstance instance = Make(thing);
      Vector3 stretch{1, 1, 1}, turn;
      if (auto given = thing.value("stretch", json()); given.is_array())
        stretch = Vector(given);
      else if (given.is_number())
        stretch = stretch * given.get<float>();
      if (thing.contains("turn")) turn = Vector(thing["turn"]);
      instance.place = Transform::Of(Vector(thing["at"]) * library.Scale(), Quaternion::Euler(turn), stretch);
      fixed.push_back(instance);
    }
    picture.scenery = MergeModels(fixed);
    for (auto& bench : level["benches"]) {
      size_t open = 0;
      for (auto& place : bench["places"]) {
        bool isOpen = open++ < 3 && place["open"] != "none";
        std::string model = place[isOpen ? "open" : "closed"];
        if (model == "none") continue;
        PutOnFloor(library.Make(model, {{"tint", bench.value("tint", "coral")}}), place["at"]);
        if (isOpen && open % 2) AddCook(place, bench.value("tint", "coral"));
      }
    }
    for (auto& table : level["tables"]) {
      if (table["model"] != "none") PutOnFloor(Make(table), table["at"]);
      for (auto& chair : table.value("chairs", json::array())) {
        if (!chair.contains("at")) continue;  // for guests in cars
        if (chair.contains("model") && chair["model"] != "none") PutOnFloor(Make(chair), chair["at"]);
        if (++guests % 4) AddGuest(chair);
      }
    }
    AddWaiter();
  }

 private:
  static Vector3 Vector(const json& data) { return {data[0], data[1], data[2]}; }

  ModelInstance Make(const json& thing) {
    ModelSlots slots = thing.value("slots", ModelSlots{});
    if (thing.contains("tint")) slots["tint"] = thing["tint"];
    return library.Make(thing["model"].get<std::string>(), slots);
  }

  // A place on the floor is [x, z] or [x, z, turn].
  ModelInstance& PutOnFloor(ModelInstance instance, const json& at) {
    float turn = at.size() > 2 ? at[2].get<float>() : 0;
    instance.place =
        Transform::Of(Vector3{at[0], 0, at[1]} * library.Scale(), Quaternion::About({0, 1, 0}, turn));
    if (int head = instance.GetModel()->FindPart("head"); head >= 0) {
      // Heads turn to the camera, so that faces show.
      float front = (1 + std::cos(turn * kDegrees)) / 2;
      float side = -std::clamp(turn, -35.f, 35.f) * std::min(1.f, 2 * front);
      instance.parts[size_t(head)].turn = Quaternion::Euler({-28 * front, side, 0});
    }
    return picture.things.emplace_back(std::move(instance));
  }

  void AddCook(const json& place, const std::string& tint) {
    std::string skin = "skin" + std::to_string(1 + picture.things.size() % 4);
    PutOnFloor(library.Make("chef.crowd", {{"skin", skin}, {"apron", tint}, {"band", tint}}), place["cook"])
        .Take("cook");
  }

  void AddGuest(const json& chair) {
    static constexpr const char* kShirts[] = {"berry", "mango", "#6fa8dc", "teal", "leaf", "coral"};
    static constexpr const char* kHairdos[] = {"hairBun", "hairShort", "hairLong"};
    ModelSlots slots{{"skin", "skin" + std::to_string(1 + guests * 3 % 4)},
                     {"hair", "hair" + std::to_string(1 + guests * 2 % 5)},
                     {"shirt", kShirts[guests % 6]},
                     {"hairdo", kHairdos[guests % 3]}};
    ModelInstance& guest = PutOnFloor(library.Make("person.crowd", slots), chair["at"]);
    if (chair.value("pose", "") == "sit") guest.Take("sit");
  }

  void AddWaiter() {
    ModelInstance& waiter = PutOnFloor(library.Make("waiter.crowd", {{"skin", "skin3"}}), {-0.1, 0.6, 10});
    waiter.Take("walkLeft");
    waiter.Take("carry");
    Transform hand = waiter.PlaceOf(waiter.GetModel()->FindPart("dish"));
    for (auto [model, size] : {std::pair{"tray", 1.f}, {"dishRamen", .33f}}) {
      ModelInstance& carried = picture.things.emplace_back(library.Make(model));
      carried.place = hand * Transform::Of({0, size < 1 ? 0 : -.06f, 0}, {}, Vector3{1, 1, 1} * size);
    }
  }

  ModelLibrary& library;
  LevelPicture& picture;
  const json& level;
  size_t guests = 0;
};

}  // namespace

std::string ReadContent(const std::string& path) {
  std::ifstream file("content/" + path, std::ios::binary);
  std::stringstream text;
  text << file.rdbuf();
  return text.str();
}

void LoadModels(ModelLibrary& library) {
  for (auto& file : std::filesystem::directory_iterator("content/models"))
    if (file.path().extension() == ".json") {
      std::string name = "models/" + file.path().filename().string();
      library.Load(ReadContent(name), name);
    }
}

void KeepPicture(const Image& image, const std::string& name) {
  if (const char* folder = std::getenv("PICTURES")) image.SavePng(std::string(folder) + "/" + name + ".png");
}

LevelPicture::LevelPicture(ModelLibrary& library, const std::string& name, Vector2 screen) {
  json level = json::parse(ReadContent("levels/" + name + ".json"));
  Stage(library, *this, level).Furnish();
  Vector3 start{level["camera"]["start"][0], 0, level["camera"]["start"][1]};
  view.camera = Camera::LookingAt(start * library.Scale(), 55, 0, 60);
  view.camera.screen = screen;
  view.camera.height = 7.5f * library.Scale() * screen.y / screen.x;
  view.light = library.UsualLight();
  if (level.contains("light")) view.light.Read(level["light"], library.Scale());
  view.background = library.FindColour("grass");
}

void LevelPicture::Draw(WorldRenderer& renderer) const {
  renderer.Begin();
  for (auto* list : {&scenery, &things})
    for (auto& thing : *list) renderer.Draw(thing);
  renderer.Render(view);
}
