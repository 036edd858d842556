#include "level/street/CalendarSpecialEventObjectsSpawner.h"

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/content/Content.h"
#include "game/events/SecondaryEventStorage.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "game/restaurants/LevelStorage.h"

namespace {

// The part of a level's file that only seasons need.
struct SeasonalPlan {
  struct Thing {
    int item = 0;  // of SecondaryEventData
    std::string model;
    Spot at;
    FIELDS(item, model, at)
  };
  std::vector<Thing> seasonal;
  FIELDS(seasonal)

  static std::shared_ptr<const SeasonalPlan> Read(const ContentFile& file) {
    auto json = Json::parse(file.bytes, nullptr, false);
    if (!json.is_object()) return nullptr;
    auto plan = std::make_shared<SeasonalPlan>();
    ReadJson(json, JsonMapping::Record, FieldsOf(*plan));
    return plan;
  }
};

}  // namespace

void CalendarSpecialEventObjectsSpawner::Place(LevelScene& scene) {
  auto events = SecondaryEventsScheduleController::Get().GetActiveEvents(SecondaryEventType::Filling, true);
  auto* level = LevelStorage::Get().GetObjectByID(scene.Plan().id);
  auto plan = events.empty() || !level ? nullptr : Content::Get().Load<SeasonalPlan>(level->path);
  if (!plan) return;
  for (auto* event : events) {
    auto thing = std::ranges::find(plan->seasonal, event->eventItemId, &SeasonalPlan::Thing::item);
    if (thing != plan->seasonal.end()) scene.Place(thing->model, thing->at);
  }
}
