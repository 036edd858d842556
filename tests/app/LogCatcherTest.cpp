#include <doctest/doctest.h>

#include "TestHome.h"
#include "app/LogCatcher.h"
#include "engine/base/Time.h"
#include "engine/device/DeviceFolders.h"

namespace {

constexpr std::string_view kEnd = "\r\n####\r\n\r\n";

std::string Read(const std::string& path) {
  return LogCatcher::LoadFileLog(path).value_or("there is no such file");
}

}  // namespace

TEST_CASE("what is logged stands in a file, and that of the run before beside it") {
  TestHome home;
  std::string cache = home.folder / "cache";
  auto run = [&](auto log) {
    home.Restart();
    DeviceFolders::Get().SetHome(home.folder);
    Time::DriveByHand(1700000000 / 86400 * 86400 + 9 * 3600 + 5 * 60 + 7.0421);
    LogCatcher::Create();
    LogCatcher::Create();
    log();
    home.Restart();  // the end of a run waits for the file
  };
  run([] { Log::Warning("the soup is hot"); });
  auto first = Read(LogFile::PathIn(cache));
  CHECK(first.starts_with("Log file created at "));
  CHECK(first.ends_with(" \r\n\r\n\r\nWarning(9:5:7:42):\nthe soup is hot\n\r\n" + std::string(kEnd)));

  run([] {
    Log::Info("one");
    Log::Error("two");
    Log::Warning(std::string("three"));
  });
  CHECK(Read(LogFile::PathPrevIn(cache)) == first);
  auto second = Read(LogFile::PathIn(cache));
  CHECK(second.find("Log(9:5:7:42):\none\n\r\nError(9:5:7:42):\ntwo\nStackTrace:\n") != std::string::npos);
  CHECK(second.find("\n\r\nWarning(9:5:7:42):\n[0]three\n\r\n" + std::string(kEnd)) != std::string::npos);
}

TEST_CASE("a full log file goes on after its header") {
  TestHome home;
  std::string hello = "Hello\r\n\r\n";
  LogFile file(home.folder, hello);
  file.Write("oldest");
  for (int i = 0; i < 5; ++i) file.Write(std::string(LogFile::kMaxBytesCount / 5, 'x'));
  auto size = Read(LogFile::PathIn(home.folder)).size();
  CHECK(size > LogFile::kMaxBytesCount);
  file.Write("new");
  file.Write("newest");
  auto text = Read(LogFile::PathIn(home.folder));
  CHECK(text.starts_with(hello + "new\r\nnewest\r\n" + std::string(kEnd) + "x"));
  CHECK(text.size() == size);
}

TEST_CASE("a log file that can't be made yet begins with the first entry that finds room") {
  TestHome home;
  auto cache = home.folder / "cache";
  std::ofstream(cache) << "in its way";
  LogFile file(cache, "Hello\r\n\r\n");
  file.Write("lost");
  std::filesystem::remove(cache);
  file.Write("kept");
  CHECK(Read(LogFile::PathIn(cache)) == "Hello\r\n\r\n\r\nkept\r\n" + std::string(kEnd));
}
