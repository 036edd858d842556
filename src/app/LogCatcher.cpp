#include "app/LogCatcher.h"

#include <fmt/chrono.h>

#include "engine/base/Time.h"
#include "engine/device/DeviceFolders.h"
#include "engine/device/Preferences.h"
#include "engine/tasks/Application.h"

void LogCatcher::Create() {
  if (Get()) return;
  Scene::Get().Root().AddChild("LogCatcher").Add<LogCatcher>();
}

void LogCatcher::OnCreate() {
  // A 1 at the start tells that the run before did not end in order.
  Preferences::Get().SetInt("app_start", 1);
  Application::Get().quitting.Subscribe(this, [] { Preferences::Get().SetInt("app_start", 0); });

  auto now = fmt::localtime(std::time_t(Time::DeviceUtc()));
  file.emplace(DeviceFolders::Get().cache,
               fmt::format("Log file created at {:%d-%m-%Y  %H:%M:%S} \r\n\r\n", now));
  sendQueue.Process([this](const std::string& entry) { file->Write(entry); });
  Log::Listen(this, [this](const LogEntry& entry) { HandleLog(entry.text, entry.trace, entry.level); });
}

void LogCatcher::HandleLog(const std::string& logString, const std::string& stackTrace,
                           LogEntry::Level type) {
  static constexpr const char* kNames[] = {"Log", "Warning", "Error", "Exception"};
  auto now = int64_t(Time::DeviceUtc() * 1000);
  auto text = fmt::format("{}({}:{}:{}:{}):\n{}\n", kNames[type], now / 3'600'000 % 24, now / 60'000 % 60,
                          now / 1000 % 60, now % 1000, logString);
  if (!stackTrace.empty()) text += "StackTrace:\n" + stackTrace + "\n";
  sendQueue.Enqueue(std::move(text));
}
