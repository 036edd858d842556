#include "level/street/Street.h"

#include "level/street/DecalPlacer.h"
#include "level/street/Patrol.h"
#include "level/street/Traffic.h"
#include "level/street/TrafficLight.h"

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
          .Init(round, scene, light, (float(i) + 0.5f) / float(round.count));
  }
}
