#include "level/street/Traffic.h"

#include "engine/base/Time.h"
#include "engine/render/ModelView.h"
#include "game/base/RandomHelper.h"
#include "level/street/TrafficLight.h"

COMPONENT(Traffic)

using RandomHelper::AnyOf;

namespace {

constexpr float kTilesPerSecond = 3.6f, kRoom = 2.9f;  // from the middle of a car to that of the next
constexpr float kRoad = -0.14f;                        // lies lower than the pavement

}  // namespace

void Traffic::Place(const LevelPlan::Street& round, TrafficLight* light) {
  std::vector<Vector3> corners;
  for (auto& point : round.points) corners.push_back(LevelScene::ToWorld(point.at, kRoad));
  way = Track(corners);
  for (size_t i = 0; i < corners.size(); ++i) {
    if (round.points[i].light == "before") before = way.DistanceTo(i);
    if (round.points[i].light == "after") after = way.DistanceTo(i);
  }
  pause = round.points.front().wait;
  trafficLight = light;
  for (int i = round.count; i-- > 0;) {
    auto& car = cars.emplace_back();
    car.object = &Owner().AddChild("car");
    car.object->Add<ModelView>();
    car.rolling.distance = way.Length() * (float(i) + 0.5f) / float(round.count);
    ChangeLook(car);
  }
}

void Traffic::ChangeLook(Car& car) {
  static constexpr std::array kModels{"car.crowd", "car.crowd", "van.crowd"};
  static constexpr std::array kColours{"coral", "mango", "teal", "plum", "leaf", "sky", "cream"};
  car.object->Find<ModelView>()->Show(ModelLibrary::Get().Make(AnyOf(kModels), {{"tint", AnyOf(kColours)}}));
}

void Traffic::OnFrame() {
  for (size_t i = 0; i < cars.size(); ++i) Drive(cars[i], i > 0 ? &cars[i - 1] : nullptr);
  if (cars.front().rolling.distance < way.Length()) return;
  auto& car = cars.emplace_back(std::move(cars.front()));
  cars.pop_front();
  car.rolling = {};
  if (!pause.empty()) car.setsOut = Time::Now() + RandomHelper::Next(int(pause.front()), int(pause.back()));
  ChangeLook(car);
}

void Traffic::Drive(Car& car, const Car* ahead) {
  const float scale = ModelLibrary::Get().Scale();
  float end = Time::Now() < car.setsOut ? 0 : way.Length();
  if (ahead) end = std::min(end, std::max(0.f, ahead->rolling.distance - kRoom * scale));
  if (!MayCross(car)) end = std::min(end, before);
  car.rolling.Advance(end, kTilesPerSecond * scale, Time::Delta());
  car.object->SetPosition(way.PlaceAt(car.rolling.distance));
  car.object->SetTurn(way.FacingAt(car.rolling.distance, scale));
}

// Decided where the car can just still stop.
bool Traffic::MayCross(Car& car) {
  if (after == 0 || car.rolling.distance >= after) {
    if (std::exchange(car.isCrossing, false)) trafficLight->UnregisterCrossWalker(*car.object);
    return true;
  }
  if (car.isCrossing) return true;
  if (car.rolling.distance + car.rolling.BrakingDistance() < before) return true;
  if (trafficLight->CurrentState() != TrafficLightState::CarsCanMove) return false;
  trafficLight->RegisterCrossWalker(*car.object, true);
  return car.isCrossing = true;
}
