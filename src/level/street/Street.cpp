#include "level/street/Street.h"

#include "level/street/DecalPlacer.h"
#include "level/street/Patrol.h"
#include "level/street/Traffic.h"
#include "level/street/TrafficLight.h"

// Those who make the same round wait side by side.
static LevelPlan::Street RoundOf(int number, LevelPlan::Street round) {
  constexpr float kBeside = 0.7f;
  for (size_t i = round.jump ? 1 : 0; i < round.points.size(); ++i) {  // the first is out of sight
    auto& [at, wait, pose, light] = round.points[i];
    if (!wait.empty() || light == "before") at.x += std::copysign(kBeside * float(number), at.x);
  }
  return round;
}

void BuildStreet(LevelScene& scene) {
  auto& plan = scene.Plan();
  auto& street = scene.Owner().AddChild("street");
  TrafficLight* light = nullptr;
  if (plan.crossing) {
    light = &street.AddChild("crossing").Add<TrafficLight>();
    light->Place(*plan.crossing, scene);
  }
  if (plan.footprints) street.AddChild("footprints").Add<DecalPlacer>().Place(*plan.footprints, scene);
  for (auto& round : plan.street) {
    if (round.who == "car") {
      street.AddChild("traffic").Add<Traffic>().Place(round, light);
      continue;
    }
    for (int i = 0; i < round.count; ++i)
      street.AddChild("passer-by")
          .Add<Patrol>()
          .Init(RoundOf(i, round), scene, light, (float(i) + 0.5f) / float(round.count));
  }
}
