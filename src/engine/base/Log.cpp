#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <utility>
#include <vector>

#include <cxxabi.h>
#include <execinfo.h>

#include "engine/base/Event.h"
#include "engine/base/Run.h"

namespace {

std::atomic<int64_t> logNum = 0;  // of the run's next numbered line

struct Listeners {
  Event<const LogEntry&> written;
  Subscriber run;  // owns those who listen to the end
  ~Listeners() { logNum = 0; }
};

std::atomic<bool> quiet = false;
std::mutex waitingLock;
std::vector<LogEntry> waiting;  // lines of other threads

std::string Trace() {
  void* frames[48];
  int count = backtrace(frames, 48);
  char** names = backtrace_symbols(frames, count);
  std::string trace;
  for (int i = 3; i < count; ++i) {  // from the caller of Log on
    std::string line = names[i];
    auto from = line.find('('), to = line.find('+', from);
    if (from == std::string::npos || to == std::string::npos || to == from + 1) continue;
    int failed = 0;
    char* readable =
        abi::__cxa_demangle(line.substr(from + 1, to - from - 1).c_str(), nullptr, nullptr, &failed);
    trace += failed ? line.substr(from + 1, to - from - 1) : readable;
    trace += '\n';
    std::free(readable);
  }
  std::free(names);
  return trace;
}

void Tell(const LogEntry& entry) { Run::Get<Listeners>().written.Raise(entry); }

void TellOnMainThread(LogEntry entry) {
  if (Run::IsMainThread()) return Tell(entry);
  std::lock_guard lock(waitingLock);
  waiting.push_back(std::move(entry));
}

}  // namespace

void Log::Write(LogEntry::Level level, std::string text) {
  static constexpr const char* kNames[] = {"", "warning: ", "error: ", "error: "};
  bool isError = level >= LogEntry::Error;
  if (!quiet || isError) std::fprintf(stderr, "%s%s\n", kNames[level], text.c_str());
  TellOnMainThread({level, std::move(text), isError ? Trace() : ""});
}

void Log::LogException(const std::exception& exception, std::string_view where) {
  Write(LogEntry::Exception, fmt::format("{}{}{}", where, where.empty() ? "" : ": ", exception.what()));
}

void Log::PrintLog(std::string_view message, LogEntry::Level level) {
  if (message.empty()) return;
  auto line = fmt::format("[{}]{}", logNum++, message);
  if (level >= LogEntry::Error) return Write(level, std::move(line));
  TellOnMainThread({level, std::move(line), ""});
}

void Log::Listen(Listener listener) { Listen(&Run::Get<Listeners>().run, std::move(listener)); }

void Log::Listen(Subscriber* owner, Listener listener) {
  Run::Get<Listeners>().written.Subscribe(owner, std::move(listener));
}

void Log::Deliver() {
  std::vector<LogEntry> entries;
  {
    std::lock_guard lock(waitingLock);
    entries.swap(waiting);
  }
  for (auto& entry : entries) Tell(entry);
}

void Log::SetQuiet(bool value) { quiet = value; }
