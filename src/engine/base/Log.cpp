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

struct Listeners {
  Event<const LogEntry&> written;
  Subscriber run;  // owns those who listen to the end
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

}  // namespace

void Log::Write(LogEntry::Level level, std::string text) {
  static constexpr const char* kNames[] = {"", "warning: ", "error: "};
  if (!quiet || level == LogEntry::Error) std::fprintf(stderr, "%s%s\n", kNames[level], text.c_str());
  LogEntry entry{level, std::move(text), level == LogEntry::Error ? Trace() : ""};
  if (Run::IsMainThread()) return Tell(entry);
  std::lock_guard lock(waitingLock);
  waiting.push_back(std::move(entry));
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
