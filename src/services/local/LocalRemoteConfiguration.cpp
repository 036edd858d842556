#include "services/local/LocalRemoteConfiguration.h"

#include <cmath>

#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/device/DeviceInfo.h"
#include "services/local/OutsideWorld.h"

// Values that are documents can be written as such; the game gets them as texts.
static Outcome<std::map<std::string, std::string>> ReadValues(const std::string& path) {
  if (path.empty()) return {};
  Json all = Json::parse(ReadFile(path).value_or(""), nullptr, false);
  if (!all.is_object()) return std::unexpected(path + " is no JSON object");
  std::map<std::string, std::string> values;
  for (auto& [name, value] : all.items())
    values[name] = value.is_string() ? value.get<std::string>() : JsonToText(value);
  return values;
}

Task<Outcome<>> LocalRemoteConfiguration::Fetch(double oldestInSeconds) {
  // Fetched in the future: the device's clock was ahead.
  if (std::abs(Time::DeviceUtc() - record->fetchTime) < oldestInSeconds) co_return {};
  auto& world = OutsideWorld::Get();
  if (auto reached = co_await world.Reach(); !reached) co_return reached;
  auto values = ReadValues(world.configuration);
  if (!values) co_return std::unexpected(values.error());
  record->fetched = std::move(*values);
  record->fetchTime = Time::DeviceUtc();
  record.Save();
  co_return {};
}

Task<Outcome<std::string>> LocalRemoteConfiguration::InstallationToken() {
  if (auto reached = co_await OutsideWorld::Get().Reach(); !reached)
    co_return std::unexpected(reached.error());
  co_return DeviceInfo::Get().Id();
}

Task<> LocalRemoteConfiguration::Activate() {
  record->active = record->fetched;
  record.Save();
  return CompletedTask();
}
