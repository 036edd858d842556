#include "engine/animation/Figure.h"

#include <algorithm>

COMPONENT(Figure)

void Figure::Show(ModelInstance shown) {
  if (auto* animator = Owner().Find<Animator>()) animator->FindPropertiesAnew();
  looking.clear();
  moved.assign(shown.parts.size(), {});
  ModelView::Show(std::move(shown));
  FindPlannedParts();
}

void Figure::Use(std::shared_ptr<const AnimatorPlan> given) {
  plan = std::move(given);
  FindPlannedParts();
  GetAnimator().Use(plan);
}

void Figure::FindPlannedParts() {
  looking.clear();
  if (!plan || !model.GetModel()) return;
  for (auto& look : plan->looks) {
    int part = model.GetModel()->FindPart(look.part);
    if (part >= 0) looking.push_back({size_t(part), look.up, look.side});
  }
  for (auto& name : plan->hidden) {
    int part = model.GetModel()->FindPart(name);
    if (part < 0) continue;
    moved[size_t(part)].scale = 0;
    moved[size_t(part)].isMoved = true;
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

bool Figure::WaitsForLook(Animator& moving) {
  animator = &moving;
  return true;
}

void Figure::TakePlace() {
  if (animator) animator->Show();
  model.place = Owner().World();
  FaceViewer();
  ModelView::TakePlace();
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
