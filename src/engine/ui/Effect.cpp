#include "engine/ui/Effect.h"

#include <algorithm>

#include "engine/base/Time.h"
#include "engine/content/Content.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/ui/Element.h"
#include "engine/ui/Look.h"

COMPONENT(Effect)

namespace {

struct EffectStyle {
  const char *name, *sprite;
  Colour colour;
  int count;
  float seconds, size;
  float flight;           // how far each one flies, in any direction
  float rise, fall;       // and then up, and how far it has fallen in the end
  bool loops;             // one after the other, all over what it stands in
  bool flutters = false;  // paper of all colours, which turns over as it falls
};

constexpr EffectStyle kStyles[] = {
    {"sparks", "ui-star-on", {}, 22, 1.1f, 92, 420, 260, 520, false},
    {"stars", "ui-star-on", {}, 8, .8f, 46, 110, 90, 60, false},
    {"shine", "ui-spark", {1, .86f, .45f, 1}, 6, 2.4f, 84, 0, 0, 0, true},
    {"confetti", "ui-confetti", {}, 120, 2.6f, 50, 760, 620, 1500, false, true},
    {"dreams", "ui-spark", {1, 1, 1, .8f}, 3, 2.6f, 30, 20, 60, 0, true},
    {"skeleton", "", {}, 0, 1, 0, 0, 0, 0, false},  // a place for a puppet
};

const EffectStyle* FindStyle(std::string_view name) {
  auto found = std::ranges::find(kStyles, name, &EffectStyle::name);
  return found == std::end(kStyles) ? nullptr : found;
}

Colour PaperColour(int number) {
  static constexpr std::string_view kGrades[] = {"10", "3", "9", "4", "8", "7"};
  return Look::Get().GetColour(kGrades[size_t(number) % std::size(kGrades)]);
}

// From 0 to 1, always the same for the same numbers.
float Chance(uint32_t a, uint32_t b) {
  uint32_t x = a * 0x9e3779b9u + b * 0x85ebca6bu + 1;
  x = (x ^ (x >> 15)) * 0x2c1b3c6du;
  x = (x ^ (x >> 12)) * 0x297a2d39u;
  return float((x ^ (x >> 15)) & 0xffffff) / 0xffffff;
}

}  // namespace

std::vector<std::string> Effect::Names() {
  std::vector<std::string> names;
  for (auto& style : kStyles) names.emplace_back(style.name);
  return names;
}

void Effect::Play() {
  ++seed;
  began = Time::RealNow();
}

void Effect::OnEnable() {
  auto* style = FindStyle(name);
  if (style && style->loops) Play();
}

void Effect::Draw(Canvas& canvas, const TextGround&) {
  auto* style = FindStyle(name);
  if (!style || !style->count) return;
  const double time = (Time::RealNow() - began) / style->seconds;  // days, in a game that stays open
  if (!style->loops && (time < 0 || time > 1.3f)) return;
  if (!sprite) sprite = Content::Get().Load<Sprite>(style->sprite);
  if (!sprite) return;

  Vector2 room = Host().ParentElement() ? Host().ParentElement()->Size() * .8f : Vector2{};
  for (int i = 0; i < style->count; ++i) {
    double own = style->loops ? time + double(i) / style->count : time - .3f * Chance(uint32_t(i), seed);
    uint32_t life = uint32_t(i) + 100 * uint32_t(style->loops ? own : 0) + 7919 * seed;
    float age = float(style->loops ? own - std::floor(own) : own);
    if (age < 0 || age > 1) continue;
    auto chance = [&](uint32_t which) { return Chance(life, which); };

    float way = style->flutters ? 1 - std::pow(1 - age, 5.f) : age * (2 - age);  // paper is soon slow
    float angle = 360 * chance(1) * kDegrees, far = style->flight * (.4f + .6f * chance(2)) * way;
    float up = style->rise * (style->flutters ? way : age);
    Vector2 at{std::cos(angle) * far, std::sin(angle) * far - up + style->fall * age * age};
    if (style->loops) at = at + Vector2{chance(3) - .5f, chance(4) - .5f} * room;
    float swell = style->loops ? std::sin(age * 180 * kDegrees) : 1 - age * age;
    if (style->flutters) swell = std::min(1.f, 5 * (1 - age));
    float size = style->size * (.6f + .4f * chance(5)) * swell;
    canvas.Save();
    canvas.Move(at);
    canvas.Turn(90 * (chance(6) - .5f) * (1 + 2 * age));
    if (style->flutters) canvas.Scale({1, .25f + .75f * std::abs(std::cos(6 * (age * 3 + chance(7))))});
    canvas.DrawSprite(*sprite, {-size / 2, -size / 2, size, size},
                      {.tint = style->flutters ? PaperColour(i) : style->colour});
    canvas.Restore();
  }
}
