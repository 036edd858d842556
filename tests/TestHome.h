// A running game with a home folder of its own. Restart ends it as a killed process would and starts it
// again.
#pragma once
#include <atomic>
#include <filesystem>
#include <optional>

#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/device/DeviceFolders.h"
#include "services/Settings.h"

class TestHome {
 public:
  TestHome() {
    static std::atomic<int> number = 0;
    folder = std::filesystem::temp_directory_path() /
             ("restaurant-test-" + std::to_string(getpid()) + "-" + std::to_string(++number));
    std::filesystem::remove_all(folder);  // a killed test with the same number may have left its own
    std::filesystem::create_directories(folder);
    Restart();
  }
  ~TestHome() {
    run.reset();
    std::filesystem::remove_all(folder);
  }
  void Restart() {
    run.reset();
    run.emplace();
    Settings::Get().home = folder;
    DeviceFolders::Get().SetHome(folder);
    Log::Listen([this](const LogEntry& entry) { log += entry.text + "\n"; });
  }
  bool Logged(std::string_view text) const { return log.find(text) != std::string::npos; }

  std::filesystem::path folder;
  std::string log;

 private:
  std::optional<Run> run;
};
