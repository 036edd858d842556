#include "engine/device/Preferences.h"

#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/device/DeviceFolders.h"
#include "engine/tasks/Loop.h"

static constexpr double kPause = 5;  // seconds; the disk may have room again

Preferences::Preferences() : path(DeviceFolders::Get().PathOf("preferences.json")) {
  Load();
  Loop::On(Step::EndOfFrame, [this] {
    if (Time::RealNow() >= nextTry) Save();
  });
}

void Preferences::Load() {
  auto text = path.empty() ? std::nullopt : ReadFile(path);
  if (!text) return;
  Json all = Json::parse(*text, nullptr, false);
  if (!all.is_object()) return Log::Error("{} is no list of preferences: they begin anew", path);
  for (auto& [name, value] : all.items()) {
    if (value.is_number_integer()) values[name] = value.get<int>();
    if (value.is_number_float()) values[name] = value.get<float>();
    if (value.is_string()) values[name] = value.get<std::string>();
  }
}

void Preferences::Set(const std::string& name, Value value) {
  auto [place, isNew] = values.try_emplace(name, value);
  if (!isNew && place->second == value) return;
  place->second = std::move(value);
  hasChanged = true;
}

void Preferences::Remove(const std::string& name) { hasChanged |= values.erase(name) > 0; }

void Preferences::Save() {
  if (!std::exchange(hasChanged, false) || path.empty()) return;
  Json all = Json::object();
  for (auto& [name, value] : values) std::visit([&](auto& plain) { all[name] = plain; }, value);
  if (WriteFile(path, JsonToText(all))) return;
  hasChanged = true;
  nextTry = Time::RealNow() + kPause;
}
