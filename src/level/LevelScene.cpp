#include "level/LevelScene.h"

#include <nlohmann/json.hpp>

#include "engine/animation/Figure.h"
#include "engine/animation/ObjectMover.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/render/ModelView.h"
#include "engine/render/Scenery.h"
#include "level/ClickManager.h"
#include "level/TapToAnimate.h"

COMPONENT(LevelScene)

namespace {

// Moves in the wind or on the water. Nothing hangs on it, so it only moves when it is drawn.
class MovingScenery : public ModelView, public Animatable {
 public:
  void OnCreate() override { mover.emplace(Owner()); }
  std::optional<Property> FindProperty(std::string_view name) override { return mover->FindProperty(name); }
  void OnAnimated() override { mover->OnAnimated(); }
  bool WaitsForLook(Animator& moving) override {
    animator = &moving;
    return true;
  }
  void TakePlace() override {
    if (animator) animator->Show();
    ModelView::TakePlace();
  }

 private:
  std::optional<ObjectMover> mover;
  Ref<Animator> animator;
};

}  // namespace

void LevelScene::Show(std::shared_ptr<const LevelPlan> shown) {
  plan = std::move(shown);
  ShowScenery();
  LayFloor();
  Light();
  Owner().AddChild("camera").Add<ClickManager>().Follow(plan->camera);
}

Vector3 LevelScene::ToWorld(const Spot& spot, float height) {
  return spot.At(height) * ModelLibrary::Get().Scale();
}

SceneObject& LevelScene::Place(std::string_view model, const Spot& spot, const ModelSlots& slots) {
  auto& object = Owner().AddChild(std::string(model));
  object.SetPosition(ToWorld(spot));
  object.SetTurn(spot.Facing());
  auto motions = "animations/" + std::string(model) + ".motion";
  bool moves = Content::Get().Has(motions);
  auto& view = moves ? object.Add<Figure>() : object.Add<ModelView>();
  view.Show(ModelLibrary::Get().Make(model, slots));
  if (moves) static_cast<Figure&>(view).Use(Content::Get().Load<AnimatorPlan>(motions));
  return object;
}

Figure& LevelScene::PlaceFigure(ModelInstance model, const Spot& spot, const std::string& motions) {
  auto& object = Owner().AddChild("figure");
  object.SetPosition(ToWorld(spot));
  object.SetTurn(spot.Facing());
  auto& figure = object.Add<Figure>();
  figure.Show(std::move(model));
  figure.Use(Content::Get().Load<AnimatorPlan>(motions));
  object.Add<TapToAnimate>();
  return figure;
}

static ModelSlots Tinted(const std::string& tint) {
  return tint.empty() ? ModelSlots{} : ModelSlots{{"tint", tint}};
}

// What has a clip of its name moves a little; all else becomes one.
void LevelScene::ShowScenery() {
  auto& library = ModelLibrary::Get();
  auto movements = Content::Get().Load<AnimatorPlan>("animations/scenery.motion");
  std::vector<ModelInstance> still;
  for (auto& thing : plan->scenery) {
    auto model = library.Make(thing.model, Tinted(thing.tint));
    if (!movements || !movements->FindState(thing.model)) {
      model.place = Transform::Of(thing.at * library.Scale(), Quaternion::Euler(thing.turn), thing.stretch);
      still.push_back(std::move(model));
      continue;
    }
    auto& object = Owner().AddChild(thing.model);
    object.SetPosition(thing.at * library.Scale());
    object.SetTurn(Quaternion::Euler(thing.turn));
    object.SetScale(thing.stretch);
    object.Add<MovingScenery>().Show(std::move(model));
    auto& animator = Animator::Of(object);
    animator.Use(movements);
    animator.Play(thing.model);
  }
  Owner().AddChild("scenery").Add<Scenery>().Show(still);
}

void LevelScene::PlaceTable(const LevelPlan::Table& table) {
  if (table.model != "none") Place(table.model, table.at, Tinted(table.tint));
  for (auto& chair : table.chairs) {
    if (chair.at && !chair.model.empty()) Place(chair.model, *chair.at, Tinted(chair.tint));
  }
}

void LevelScene::LayFloor() {
  constexpr float kRoomOnEachSide = 0.18f, kHalfChair = 0.25f;
  float scale = ModelLibrary::Get().Scale();
  FloorPlan floor;
  for (auto& area : plan->floor.walk) floor.floors.push_back(area.ToRectangle(scale));
  for (auto& area : plan->floor.blocked) floor.obstacles.push_back(area.ToRectangle(scale));
  for (auto& table : plan->tables) {
    for (auto& chair : table.chairs) {
      if (!chair.at || chair.model.empty()) continue;
      FloorArea seat{chair.at->x - kHalfChair, chair.at->z - kHalfChair, chair.at->x + kHalfChair,
                     chair.at->z + kHalfChair};
      floor.obstacles.push_back(seat.ToRectangle(scale));
    }
  }
  floor.margin = kRoomOnEachSide * scale;
  auto entrance = ToWorld(plan->guests.starts.front().at);
  auto& surfaces = Navigation::Get().surfaces;
  surfaces.insert_or_assign("floor", NavigationMesh(floor, {entrance.x, entrance.z}));
}

void LevelScene::Light() {
  auto& library = ModelLibrary::Get();
  auto& stage = Stage::Get();
  stage.light = library.UsualLight();
  if (!plan->light.empty()) stage.light.Read(nlohmann::json::parse(plan->light), library.Scale());
  stage.background = library.FindColour("grass");
}
