#include "level/street/TrafficLight.h"

#include "engine/input/Touchable.h"
#include "engine/render/ModelView.h"
#include "engine/tasks/Loop.h"
#include "level/TapToAnimate.h"

COMPONENT(TrafficLight)

using enum TrafficLightState;

void TrafficLight::Place(const LevelPlan::Crossing& plan, LevelScene& scene) {
  switchInterval = plan.interval;
  scene.Place("zebra", plan.at);
  for (auto& spot : plan.lights) {
    auto& light = scene.Place("trafficLight", spot);
    light.Add<TapToAnimate>();
    Touchable::Of(light).clicked.Subscribe(this, [this](const Touch&) { OnClick(); });
    views.push_back(light.Find<ModelView>());
  }
  StartRoutine(SwitchTrafficLightState());
}

TrafficLightState TrafficLight::CurrentState() const {
  bool isOther = std::ranges::any_of(
      crossWalkers, [&](auto& walker) { return walker.who && walker.isCar != (state == CarsCanMove); });
  return isOther ? Waiting : state;
}

void TrafficLight::RegisterCrossWalker(SceneObject& who, bool isCar) {
  crossWalkers.push_back({&who, isCar});
}
void TrafficLight::UnregisterCrossWalker(SceneObject& who) {
  std::erase_if(crossWalkers, [&](auto& walker) { return !walker.who || walker.who.Get() == &who; });
}
bool TrafficLight::IsCrossingFree() const {
  return std::ranges::none_of(crossWalkers, [](auto& walker) { return bool(walker.who); });
}

Routine<> TrafficLight::SwitchTrafficLightState() {
  for (;;) {
    co_await Until([this] { return IsCrossingFree(); });
    if (!std::exchange(switchedByClick, false)) SwitchState();
    double next = Time::Now() + switchInterval;
    co_await Until([this, next] { return switchedByClick || Time::Now() > next; });
  }
}

void TrafficLight::OnClick() {
  SwitchState();
  switchedByClick = true;
}

void TrafficLight::SwitchState() {
  state = state == CarsCanMove ? PedestriansCanMove : CarsCanMove;
  bool isRed = state == CarsCanMove;  // for those who walk
  auto& library = ModelLibrary::Get();
  for (auto& view : views) {
    view->Instance().SetColour("stop", library.FindColour(isRed ? "coral" : "coal"));
    view->Instance().SetColour("go", library.FindColour(isRed ? "coal" : "leaf"));
    view->Owner().Find<TapToAnimate>()->OnClickWithoutSound();
  }
}
