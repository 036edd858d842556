#include "level/LevelPlan.h"

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"

void Map(Archive& archive, Spot& spot) {
  std::vector<float> numbers{spot.x, spot.z, spot.turn};
  Map(archive, numbers);
  numbers.resize(3);
  spot = {numbers[0], numbers[1], numbers[2]};
}

void Map(Archive& archive, FloorArea& area) {
  std::array<float, 4> edges{area.left, area.back, area.right, area.front};
  Map(archive, edges);
  area = {edges[0], edges[1], edges[2], edges[3]};
}

std::shared_ptr<const LevelPlan> LevelPlan::Read(const ContentFile& file) {
  auto json = Json::parse(file.bytes, nullptr, false);
  if (!json.is_object()) return nullptr;
  auto plan = std::make_shared<LevelPlan>();
  ReadJson(json, JsonMapping::Record, FieldsOf(*plan));
  if (json.contains("light")) plan->light = json["light"].dump();
  return plan;
}
