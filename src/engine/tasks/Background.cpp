#include "engine/tasks/Background.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace {

constexpr int kThreads = 3;

class Workers {
 public:
  Workers() {
    for (auto& thread : threads) thread = std::thread([this] { Work(); });
  }
  ~Workers() {
    {
      std::lock_guard guard(lock);
      isEnding = true;
    }
    wake.notify_all();
    for (auto& thread : threads) thread.join();
  }
  void Add(std::function<void()> work) {
    {
      std::lock_guard guard(lock);
      waiting.push_back(std::move(work));
    }
    wake.notify_one();
  }

 private:
  void Work() {
    for (;;) {
      std::unique_lock guard(lock);
      wake.wait(guard, [this] { return isEnding || !waiting.empty(); });
      if (waiting.empty()) return;  // what was begun is finished first
      auto work = std::move(waiting.front());
      waiting.pop_front();
      guard.unlock();
      work();
    }
  }
  std::mutex lock;
  std::condition_variable wake;
  std::deque<std::function<void()>> waiting;
  bool isEnding = false;
  std::thread threads[kThreads];
};

}  // namespace

void RunOnWorker(std::function<void()> work) {
  static Workers workers;
  workers.Add(std::move(work));
}
