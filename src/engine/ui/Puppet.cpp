#include "engine/ui/Puppet.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/ui/Element.h"

COMPONENT(Puppet)

void Puppet::OnCreate() {
  if (!shape.empty()) Show(shape);
}

void Puppet::Show(std::string_view name) {
  GetAnimator().FindPropertiesAnew();
  shape = name;
  auto& content = Content::Get();
  known = content.Load<PuppetShape>(fmt::format("animations/{}.puppet", name));
  sprites.clear();
  moved.clear();
  if (!known) return;
  for (auto& part : known->parts) {
    moved.push_back({.alpha = part.alpha});
    sprites.push_back(content.Load<Sprite>(part.sprite));
  }
  GetAnimator().Use(known->plan);
  Host().ContentChanged();
}

float Puppet::LengthOf(std::string_view clip) const {
  auto* state = known ? known->plan->FindState(clip) : nullptr;
  return state ? state->clip.seconds : 0;
}

std::optional<Animatable::Property> Puppet::FindProperty(std::string_view name) {
  static constexpr std::pair<std::string_view, float Moved::*> kProperties[] = {
      {"x", &Moved::x},         {"y", &Moved::y},           {"turn", &Moved::turn},
      {"scale", &Moved::scale}, {"scaleX", &Moved::scaleX}, {"scaleY", &Moved::scaleY},
      {"alpha", &Moved::alpha}};
  size_t dot = name.find('.');
  if (!known || dot == name.npos) return {};
  auto part = std::ranges::find(known->parts, name.substr(0, dot), &PuppetShape::Part::name);
  auto property = std::ranges::find(kProperties, name.substr(dot + 1),
                                    &std::pair<std::string_view, float Moved::*>::first);
  if (part == known->parts.end() || property == std::end(kProperties)) return {};
  float& value = moved[size_t(part - known->parts.begin())].*property->second;
  return Property{[&value](float given) { value = given; }, value};
}

std::optional<float> Puppet::Measure(int axis) { return known ? known->size[axis] : 0; }

void Puppet::Draw(Canvas& canvas, const TextGround&) {
  if (!known) return;
  Vector2 size = Host().Size();
  float scale = std::min(size.x / known->size.x, size.y / known->size.y);
  canvas.Save();
  canvas.Move((size - known->size * scale) * .5f);
  canvas.Scale({scale, scale});
  for (size_t i = 0; i < known->parts.size(); ++i) {
    if (known->parts[i].parent < 0) DrawPart(canvas, i);
  }
  canvas.Restore();
}

void Puppet::DrawPart(Canvas& canvas, size_t index) const {
  auto& part = known->parts[index];
  auto& now = moved[index];
  if (now.alpha <= 0) return;
  canvas.Save();
  canvas.Move(part.at + Vector2{now.x, now.y});
  canvas.Turn(now.turn);
  canvas.Scale({now.scale * now.scaleX, now.scale * now.scaleY});
  canvas.Fade(now.alpha);
  auto DrawChildren = [&](bool behind) {
    for (size_t i = index + 1; i < known->parts.size(); ++i) {
      if (known->parts[i].parent == int(index) && known->parts[i].isBehind == behind) DrawPart(canvas, i);
    }
  };
  DrawChildren(true);
  if (auto& sprite = sprites[index]) {
    canvas.DrawSprite(*sprite, {-part.joint.x, -part.joint.y, sprite->size.x, sprite->size.y});
  }
  DrawChildren(false);
  canvas.Restore();
}
