#include <stdexcept>
#include <thread>
#include <vector>

#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/base/Run.h"

TEST_CASE("finished texts are numbered from the start of the run, whatever they tell of") {
  for (int i = 0; i < 2; ++i) {
    Run run;
    std::vector<LogEntry> heard;
    Log::Listen([&](const LogEntry& entry) { heard.push_back(entry); });
    Log::Warning(std::string("the {} is hot"));
    Log::Warning(std::string());
    std::thread([] { Log::PrintLog("the milk is out", LogEntry::Info); }).join();
    Log::Deliver();
    Log::Warning("no finished text: {}", 1);
    Log::PrintLog("the cook is ill", LogEntry::Error);
    REQUIRE(heard.size() == 4);
    CHECK(heard[0].text == "[0]the {} is hot");
    CHECK(heard[0].level == LogEntry::Warning);
    CHECK(heard[1].text == "[1]the milk is out");
    CHECK(heard[2].text == "no finished text: 1");
    CHECK(heard[3].text == "[2]the cook is ill");
    CHECK(heard[3].trace != "");
  }
}

TEST_CASE("an exception is logged with the way to it") {
  Run run;
  LogEntry heard;
  Log::Listen([&](const LogEntry& entry) { heard = entry; });
  Log::LogException(std::runtime_error("no flour"), "Bakery");
  CHECK(heard.level == LogEntry::Exception);
  CHECK(heard.text == "Bakery: no flour");
  CHECK(heard.trace != "");
}
