#include "engine/tasks/Background.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

static constexpr int kSharedThreads = 3;

static std::atomic<int> unfinished = 0;

struct Workers::Queue {
  std::mutex lock;
  std::condition_variable wake;
  std::deque<std::function<void()>> waiting;
  bool isEnding = false;
  std::vector<std::thread> threads;

  void Work() {
    for (;;) {
      std::unique_lock guard(lock);
      wake.wait(guard, [this] { return isEnding || !waiting.empty(); });
      if (waiting.empty()) return;  // what was begun is finished first
      auto work = std::move(waiting.front());
      waiting.pop_front();
      guard.unlock();
      std::exchange(work, nullptr)();
      --unfinished;
      unfinished.notify_all();
    }
  }
};

Workers::Workers(int threads) : queue(std::make_unique<Queue>()) {
  for (int i = 0; i < threads; ++i) queue->threads.emplace_back([queue = queue.get()] { queue->Work(); });
}

Workers::~Workers() {
  {
    std::lock_guard guard(queue->lock);
    queue->isEnding = true;
  }
  queue->wake.notify_all();
  for (auto& thread : queue->threads) thread.join();
}

void Workers::Run(std::function<void()> work) {
  ++unfinished;
  {
    std::lock_guard guard(queue->lock);
    queue->waiting.push_back(std::move(work));
  }
  queue->wake.notify_one();
}

Workers& Workers::Shared() {
  static Workers workers(kSharedThreads);
  return workers;
}

void Workers::FinishAll() {
  while (int count = unfinished) unfinished.wait(count);
}
