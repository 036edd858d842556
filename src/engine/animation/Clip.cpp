#include "engine/animation/Clip.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"

using nlohmann::json;

void Clip::SetTrack(std::string property, Curve curve) {
  std::erase_if(tracks, [&](auto& track) { return track.property == property; });
  tracks.push_back({std::move(property), std::move(curve)});
}

void Clip::AddMoment(float at, std::string call) {
  auto later = std::ranges::upper_bound(moments, at, {}, &Moment::at);
  moments.insert(later, {at, std::move(call)});
}

namespace {

struct Way {
  const char *written, *property;
  float rest, sign;
};
constexpr Way kWays[] = {
    {"scale", "scale", 1, 1}, {"alpha", "alpha", 1, 1}, {"up", "y", 0, -1}, {"down", "y", 0, 1}};

Clip ReadMotion(const std::string& name, const json& motion) {
  Clip clip;
  clip.name = name;
  clip.seconds = motion.value("time", 200.f) / 1000;
  clip.secondsEach = motion.value("each", 0.f) / 1000;
  clip.mostInTurn = motion.value("most", 0);
  std::string written = motion.value("ease", "quad out");
  auto ease = Curve::Parse(written);
  if (!ease) Log::Error("the motion {} has an unknown ease: {}", name, written);
  for (auto& way : kWays) {
    auto Side = [&](const json& values) { return values.value(way.written, way.rest * way.sign) * way.sign; };
    std::vector<float> keys;
    if (motion.contains("from") && motion["from"].contains(way.written)) {
      keys = {Side(motion["from"]), way.rest};
    } else if (motion.contains("to") && motion["to"].contains(way.written)) {
      keys = {way.rest, Side(motion["to"])};
    } else if (motion.contains(way.written)) {
      keys = {way.rest, Side(motion), way.rest};
    } else {
      continue;
    }
    clip.SetTrack(way.property, Curve::Through(keys, ease.value_or(Ease::OutQuad)));
  }
  return clip;
}

}  // namespace

Clips ReadNamedMotions(std::string_view tokens) {
  Clips clips;
  for (auto& [name, motion] : json::parse(tokens)["motion"].items()) {
    if (motion.is_object() && motion.contains("time")) clips.emplace(name, ReadMotion(name, motion));
  }
  return clips;
}
