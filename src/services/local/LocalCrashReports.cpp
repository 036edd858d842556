#include "services/local/LocalCrashReports.h"

#include <array>
#include <csignal>
#include <cstring>
#include <filesystem>
#include <utility>

#include <execinfo.h>
#include <fcntl.h>
#include <fmt/chrono.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/device/DeviceFolders.h"

namespace fs = std::filesystem;

namespace {

constexpr std::array kSignals{SIGSEGV, SIGABRT, SIGBUS, SIGFPE, SIGILL};

// Signals belong to the process, and a crashed one can do little: all it needs lies ready here.
struct Prepared {
  bool isOn = false;
  char path[1024] = "", user[64] = "";
  char lines[20][200] = {};  // the last ones of the log
  size_t nextLine = 0;
  std::array<struct sigaction, kSignals.size()> before;
} prepared;

template <size_t N>
void Copy(char (&to)[N], const std::string& text) {
  std::snprintf(to, N, "%s", text.c_str());
}

void Print(int file, const char* text) { (void)!write(file, text, std::strlen(text)); }

void Restore() {
  if (!std::exchange(prepared.isOn, false)) return;
  for (size_t i = 0; i < kSignals.size(); ++i) sigaction(kSignals[i], &prepared.before[i], nullptr);
}

void WriteReport(int signal) {
  int file = open(prepared.path, O_WRONLY | O_CREAT | O_TRUNC, 0644);
  Print(file, "signal ");
  char number[3] = {char('0' + signal / 10), char('0' + signal % 10), 0};
  Print(file, number);
  Print(file, "\nuser ");
  Print(file, prepared.user);
  Print(file, "\n\n");
  void* frames[64];
  backtrace_symbols_fd(frames, backtrace(frames, 64), file);
  Print(file, "\n");
  for (size_t i = 0; i < std::size(prepared.lines); ++i) {
    Print(file, prepared.lines[(prepared.nextLine + i) % std::size(prepared.lines)]);
    Print(file, "\n");
  }
  close(file);
  Restore();
  raise(signal);  // the crash itself takes its course
}

void TellOfLastCrash(const std::string& report) {
  struct stat written{};
  if (stat(report.c_str(), &written) != 0) return;
  auto folder = fs::path(report).parent_path() / "crashes";
  auto kept = folder / fmt::format("{:%Y-%m-%d %H-%M-%S}.txt", fmt::gmtime(written.st_mtime));
  std::error_code failure;
  fs::create_directories(folder, failure);
  fs::rename(report, kept, failure);
  Log::Warning("The game crashed the last time: {}", kept.string());
}

}  // namespace

LocalCrashReports::~LocalCrashReports() { Restore(); }

void LocalCrashReports::Start() {
  auto path = DeviceFolders::Get().PathOf("services/crash.txt");
  if (path.empty() || prepared.isOn) return;
  TellOfLastCrash(path);
  std::error_code failure;
  fs::create_directories(fs::path(path).parent_path(), failure);
  prepared = {.isOn = true};
  Copy(prepared.path, path);
  Log::Listen([](const LogEntry& entry) {
    Copy(prepared.lines[prepared.nextLine], entry.text);
    prepared.nextLine = (prepared.nextLine + 1) % std::size(prepared.lines);
  });
  void* first[1];
  backtrace(first, 1);  // loads what it needs, which a crashed process could not
  struct sigaction action{};
  action.sa_handler = WriteReport;
  for (size_t i = 0; i < kSignals.size(); ++i) sigaction(kSignals[i], &action, &prepared.before[i]);
}

void LocalCrashReports::SetUserId(std::string id) { Copy(prepared.user, id); }
