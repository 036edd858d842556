#include "engine/base/Run.h"

#include <atomic>
#include <cstdlib>
#include <thread>

Run* Run::current = nullptr;
size_t Run::nextIndex = 0;

static std::atomic<std::thread::id> mainThread;

bool Run::IsMainThread() { return current && mainThread.load() == std::this_thread::get_id(); }

Run::Run() {
  if (current) std::abort();  // two games in one process would share their state
  mainThread = std::this_thread::get_id();
  current = this;
}

Run::~Run() {
  for (auto& end : ends) end();
  while (!owned.empty()) {
    auto last = std::move(owned.back());
    owned.pop_back();
    last.object.reset();  // still reachable while it goes: its own clean-up may look for itself
    slots[last.index] = nullptr;
  }
  current = nullptr;
}
