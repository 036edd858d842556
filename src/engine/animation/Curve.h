// How a value goes over time: by an ease from 0 to 1, or through keys of its own. Templates and animations
// write curves as "quadIn", "back out, overshoot 1.4", "0,1.2,1" (keys spread evenly) or "0:0,.3:1.2,1:1".
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"

enum class Ease : uint8_t { Linear, InQuad, OutQuad, InOutQuad, InBack, OutBack };

class Curve {
 public:
  static constexpr float kOvershoot = 1.70158f;  // of the back eases: a tenth beyond the end
  struct Key {
    float time = 0, value = 0, slope = 0;
  };

  Curve(Ease ease = Ease::OutQuad, float overshoot = kOvershoot) : ease(ease), overshoot(overshoot) {}

  // Two keys are joined by the ease; more by a soft line that never leaves the range between neighbours. One
  // that ends as it began closes softly too, for clips that loop.
  static Curve Through(std::vector<Key> keys, const Curve& ease = Ease::Linear);
  static Curve Through(const std::vector<float>& values, const Curve& ease = Ease::Linear);  // over 0 to 1

  static std::optional<Curve> Parse(std::string_view text, const Curve& easeOfTwoKeys = Ease::Linear);
  std::string ToText() const;
  Curve Times(float factor) const;  // of its keys

  float At(float time) const;
  float End() const { return keys.empty() ? 1 : keys.back().time; }

 private:
  float Eased(float share) const;

  std::vector<Key> keys;  // none: from 0 to 1
  Ease ease;
  float overshoot;
};

void Map(Archive& archive, Curve& curve);
