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
  ground.Add<Collider>().hasShape = true;
  Touchable::Of(ground).touched.Subscribe(this, [this](const Touch& touch) {
    if (auto hit = ScreenRoot::Get().HitLevel(touch.position)) PlaceDecal(hit->point);
  });
}

void DecalPlacer::PlaceDecal(Vector3 place) {
  bool isRare = RandomHelper::IsChanceTriggered(plan.rareChance);
  auto& decal = Owner().AddChild("decal");
  decal.SetPosition(place);
  decal.SetTurn(Quaternion::About({0, 1, 0}, float(RandomHelper::Next(-40, 40)) + 180));
  decal.Add<ModelView>().Show(ModelLibrary::Get().Make(isRare ? plan.rare : plan.step));
  Tween(&decal).Wait(plan.seconds).Scale(decal, 0, 0.3f).Call([&decal] { decal.Destroy(); });
}
