#include "level/street/DecalPlacer.h"

#include "engine/animation/Tween.h"
#include "engine/input/Touchable.h"
#include "engine/render/ModelView.h"
#include "engine/ui/ScreenRoot.h"
#include "game/base/RandomHelper.h"

COMPONENT(DecalPlacer)

void DecalPlacer::Place(const LevelPlan::Footprints& described, LevelScene& scene) {
  plan = described;
  auto& ground = scene.Place(plan.ground, plan.at);
  auto& collider = ground.Add<Collider>();
  collider.hasShape = true;
  collider.givesWay = true;  // as people do, who stand before it
  Touchable::Of(ground).touched.Subscribe(this, [this](const Touch& touch) {
    if (auto hit = ScreenRoot::Get().HitLevel(touch.position)) PlaceDecal(hit->point);
  });
}

void DecalPlacer::PlaceDecal(Vector3 place) {
  bool isRare = plan.rareChance > RandomHelper::Next(0, 100);
  auto& decal = Owner().AddChild("decal");
  decal.SetPosition(place);
  if (!isRare) Step(decal, place);
  decal.Add<ModelView>().Show(ModelLibrary::Get().Make(isRare ? plan.rare : plan.step));
  Tween(&decal).Wait(plan.seconds).Scale(decal, 0, 0.3f).Call([&decal] { decal.Destroy(); });
}

// Each foot turns half the way to where it comes from, and stands beside that way with its toes outwards.
void DecalPlacer::Step(SceneObject& foot, Vector3 place) {
  constexpr float kBeside = 0.06f, kOutwards = 10;
  if (steps > 0) {
    Vector3 way = place - lastPlace + heading * Vector3{0, 0, 1};
    if (way.Length() > 0.01f) heading = Quaternion::Towards(way);
  }
  float side = steps++ % 2 == 0 ? 1 : -1;
  lastPlace = place;
  foot.SetPosition(place + heading * Vector3{side * kBeside, 0, 0});
  foot.SetTurn(heading * Quaternion::About({0, 1, 0}, side * kOutwards));
}
