#include "services/local/EventFile.h"

#include <filesystem>

#include <fmt/chrono.h>
#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/device/DeviceFolders.h"

// Months of play
static constexpr std::uintmax_t kMostBytes = 5 * 1024 * 1024;

EventFile::EventFile() {
  std::filesystem::path path = DeviceFolders::Get().PathOf("services/events.jsonl");
  if (path.empty()) return;
  std::error_code failure;
  std::filesystem::create_directories(path.parent_path(), failure);
  auto size = std::filesystem::file_size(path, failure);
  if (!failure && size > kMostBytes)
    std::filesystem::rename(path, path.parent_path() / "events-before.jsonl", failure);
  file.open(path, std::ios::app);
}

void EventFile::Write(const char* service, const std::string& user, const std::string& event,
                      const NamedValues& values) {
  if (!file.is_open()) return;
  auto time = fmt::format("{:%Y-%m-%dT%H:%M:%SZ}", fmt::gmtime(std::time_t(Time::DeviceUtc())));
  Json line{{"time", time}, {"to", service}, {"user", user}, {"event", event}, {"values", Json::object()}};
  for (auto& [name, value] : values) std::visit([&](auto& plain) { line["values"][name] = plain; }, value);
  file << JsonToText(line) << std::endl;  // at once, so that nothing is missing after a crash
}
