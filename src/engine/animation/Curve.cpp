#include "engine/animation/Curve.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <stdexcept>

#include <fmt/format.h>

#include "engine/base/Lines.h"

namespace {

constexpr std::array<std::string_view, 6> kEaseNames{"linear",    "quadIn", "quadOut",
                                                     "quadInOut", "backIn", "backOut"};

float Step(const Curve::Key& from, const Curve::Key& to) {
  return (to.value - from.value) / (to.time - from.time);
}

// The slope at a key between two steps: none at a turning point, else between both and nearer to the flatter
// one.
float SoftSlope(float before, float after) {
  return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

void FindSlopes(std::vector<Curve::Key>& keys) {
  size_t last = keys.size() - 1;
  for (size_t i = 1; i < last; ++i)
    keys[i].slope = SoftSlope(Step(keys[i - 1], keys[i]), Step(keys[i], keys[i + 1]));
  float first = Step(keys[0], keys[1]), end = Step(keys[last - 1], keys[last]);
  if (last > 1 && keys[0].value == keys[last].value) {
    keys[0].slope = keys[last].slope = SoftSlope(end, first);
  } else {
    keys[0].slope = (3 * first - keys[1].slope) / 2;
    keys[last].slope = (3 * end - keys[last - 1].slope) / 2;
  }
}

// "quad in" and "quadIn" are the same.
std::string OnlyLetters(std::string_view text) {
  std::string letters;
  for (char c : text) {
    if (std::isalpha((unsigned char)c)) letters += char(std::tolower((unsigned char)c));
  }
  return letters;
}

std::optional<Curve> ParseEase(std::string_view text) {
  size_t comma = text.find(',');
  float overshoot = Curve::kOvershoot;
  if (comma != text.npos) {
    auto rest = text.substr(comma + 1);
    size_t word = rest.find("overshoot ");
    if (word == rest.npos) return {};
    auto number = ReadNumbers(rest.substr(word + 10));
    if (!number || number->size() != 1) return {};
    overshoot = number->front();
  }
  auto wanted = OnlyLetters(text.substr(0, comma));
  for (size_t i = 0; i < kEaseNames.size(); ++i) {
    if (OnlyLetters(kEaseNames[i]) == wanted) return Curve(Ease(i), overshoot);
  }
  return {};
}

std::optional<Curve> ParseTimedKeys(std::string_view text, const Curve& ease) {
  std::vector<Curve::Key> keys;
  while (!text.empty()) {
    size_t end = std::min(text.find(','), text.size());
    size_t colon = text.substr(0, end).find(':');
    if (colon == text.npos) return {};
    auto time = ReadNumbers(text.substr(0, colon)),
         value = ReadNumbers(text.substr(colon + 1, end - colon - 1));
    if (!time || !value || (!keys.empty() && time->front() <= keys.back().time)) return {};
    keys.push_back({time->front(), value->front()});
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  if (keys.empty()) return {};
  return Curve::Through(std::move(keys), ease);
}

}  // namespace

Curve Curve::Through(std::vector<Key> keys, const Curve& ease) {
  Curve curve = ease;
  curve.keys = std::move(keys);
  if (curve.keys.size() > 1) FindSlopes(curve.keys);
  return curve;
}

Curve Curve::Through(const std::vector<float>& values, const Curve& ease) {
  std::vector<Key> keys;
  for (float value : values)
    keys.push_back({float(keys.size()) / float(std::max<size_t>(values.size() - 1, 1)), value});
  return Through(std::move(keys), ease);
}

std::optional<Curve> Curve::Parse(std::string_view text, const Curve& easeOfTwoKeys) {
  if (text.find(':') != text.npos) return ParseTimedKeys(text, easeOfTwoKeys);
  if (auto values = ReadNumbers(text)) return Through(*values, easeOfTwoKeys);
  return ParseEase(text);
}

std::string Curve::ToText() const {
  if (keys.empty()) {
    std::string name(kEaseNames[size_t(ease)]);
    return overshoot == kOvershoot ? name : fmt::format("{}, overshoot {}", name, overshoot);
  }
  std::string text;
  for (auto& key : keys) text += fmt::format("{}{}:{}", text.empty() ? "" : ",", key.time, key.value);
  return text;
}

Curve Curve::Times(float factor) const {
  Curve result = *this;
  for (auto& key : result.keys) key = {key.time, key.value * factor, key.slope * factor};
  return result;
}

float Curve::Eased(float t) const {
  float s = overshoot, back = 1 - t;
  switch (ease) {
    case Ease::Linear:
      return t;
    case Ease::InQuad:
      return t * t;
    case Ease::OutQuad:
      return 1 - back * back;
    case Ease::InOutQuad:
      return t < .5f ? 2 * t * t : 1 - 2 * back * back;
    case Ease::InBack:
      return t * t * ((s + 1) * t - s);
    case Ease::OutBack:
      return 1 - back * back * ((s + 1) * back - s);
  }
  return t;
}

float Curve::At(float time) const {
  if (keys.empty()) return time <= 0 ? 0 : time >= 1 ? 1 : Eased(time);
  if (time <= keys.front().time) return keys.front().value;
  if (time >= keys.back().time) return keys.back().value;
  size_t next = 1;
  while (keys[next].time < time) ++next;
  const Key &from = keys[next - 1], &to = keys[next];
  float length = to.time - from.time, t = (time - from.time) / length;
  if (keys.size() == 2) return from.value + (to.value - from.value) * Eased(t);
  float back = 1 - t;
  return back * back * ((1 + 2 * t) * from.value + t * length * from.slope) +
         t * t * ((3 - 2 * t) * to.value - back * length * to.slope);
}

void Map(Archive& archive, Curve& curve) {
  std::string text = archive.isReading ? "" : curve.ToText();
  archive.Value(text);
  if (!archive.isReading) return;
  auto read = Curve::Parse(text);
  if (!read) throw std::runtime_error("no curve '" + text + "'");
  curve = *read;
}
