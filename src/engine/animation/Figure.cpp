#include "engine/animation/Figure.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/render/WorldRenderer.h"
#include "engine/tasks/Loop.h"

COMPONENT(Figure)

// All that are active. After all movement they take their places, holders before what they hold.
struct Figures {
  std::vector<Figure*> all;

  Figures() {
    Loop::On(Step::LateUpdate, [this] {
      for (auto* figure : all) {
        figure->model.place = figure->Owner().World();
        figure->FaceViewer();
        figure->MoveHeld();
      }
      for (auto* figure : all) figure->model.place = figure->Owner().World();
    });
  }
};

void Figure::OnEnable() { Run::Get<Figures>().all.push_back(this); }
void Figure::OnDisable() { std::erase(Run::Get<Figures>().all, this); }

void Figure::DrawAll(WorldRenderer& renderer) {
  for (auto* figure : Run::Get<Figures>().all) renderer.Draw(figure->model);
}

void Figure::Show(ModelInstance shown) {
  if (auto* animator = Owner().Find<Animator>()) animator->FindPropertiesAnew();
  model = std::move(shown);
  moved.assign(model.parts.size(), {});
  FindLooking();
}

void Figure::Use(std::shared_ptr<const AnimatorPlan> given) {
  plan = std::move(given);
  FindLooking();
  GetAnimator().Use(plan);
}

void Figure::FindLooking() {
  looking.clear();
  if (!plan || !model.GetModel()) return;
  for (auto& look : plan->looks) {
    int part = model.GetModel()->FindPart(look.part);
    if (part >= 0) looking.push_back({size_t(part), look.up, look.side});
  }
}

SceneObject& Figure::ObjectAt(std::string_view part) {
  int index = model.GetModel() ? model.GetModel()->FindPart(part) : -1;
  if (index < 0) Log::Error("'{}' has no part {} to hold on to", Owner().name, part);
  for (auto& one : held) {
    if (one.part == part && one.object) return *one.object;
  }
  auto& object = Owner().AddChild(std::string(part));
  held.push_back({std::string(part), &object});
  MoveHeld();
  return object;
}

void Figure::MoveHeld() {
  for (auto& one : held) {
    int part = one.object ? model.GetModel()->FindPart(one.part) : -1;
    if (part < 0) continue;
    Transform place = model.place.Inverse() * model.PlaceOf(part);
    one.object->SetPosition(place.origin);
    one.object->SetTurn(
        Quaternion::FromAxes(place.x.Normalized(), place.y.Normalized(), place.z.Normalized()));
  }
}

std::optional<Animatable::Property> Figure::FindProperty(std::string_view name) {
  size_t dot = std::min(name.find('.'), name.size());
  int part = model.GetModel() ? model.GetModel()->FindPart(name.substr(0, dot)) : -1;
  if (part < 0) return {};
  auto Sets = [&](auto find) {
    return Property{[this, part, find](float value) { find(moved[size_t(part)]) = value; },
                    find(moved[size_t(part)])};
  };
  auto property = name.substr(std::min(dot + 1, name.size()));
  moved[size_t(part)].isMoved = true;
  if (property == "x") return Sets([](Moved& one) -> float& { return one.at.x; });
  if (property == "y") return Sets([](Moved& one) -> float& { return one.at.y; });
  if (property == "z") return Sets([](Moved& one) -> float& { return one.at.z; });
  if (property == "turnX") return Sets([](Moved& one) -> float& { return one.turn.x; });
  if (property == "turnY") return Sets([](Moved& one) -> float& { return one.turn.y; });
  if (property == "turnZ") return Sets([](Moved& one) -> float& { return one.turn.z; });
  if (property == "scale") return Sets([](Moved& one) -> float& { return one.scale; });
  if (property == "scaleY") return Sets([](Moved& one) -> float& { return one.scaleY; });
  if (property == "stretch") return Sets([](Moved& one) -> float& { return one.stretch; });
  return {};
}

void Figure::OnAnimated() {
  auto& shape = *model.GetModel();
  for (size_t i = 0; i < moved.size(); ++i) {
    auto& one = moved[i];
    if (!one.isMoved) continue;
    auto& rest = shape.rest[i];
    float slimmer = 1 / std::sqrt(std::max(one.stretch, .01f));
    model.parts[i] = {rest.at + one.at * shape.scale, Quaternion::Euler(one.turn) * rest.turn,
                      rest.scale * Vector3{slimmer, one.stretch * one.scaleY, slimmer} * one.scale};
  }
}

// The viewer stands in front, where z grows. Whoever turns away looks less up, and to the side only a little.
void Figure::FaceViewer() {
  if (looking.empty()) return;
  Vector3 front = model.place.z;
  float turn = std::atan2(front.x, front.z) / kDegrees, share = (1 + std::cos(turn * kDegrees)) / 2;
  for (auto& look : looking) {
    float side = -std::clamp(turn, -look.side, look.side) * std::min(1.f, 2 * share);
    model.parts[look.part].turn =
        Quaternion::Euler(moved[look.part].turn) * Quaternion::Euler({-look.up * share, side, 0});
  }
}
