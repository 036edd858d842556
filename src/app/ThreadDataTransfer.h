#pragma once
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

// Has values processed on a thread of its own, in the order in which they come. Any thread may enqueue. It
// ends when the last value is processed.
template <class T>
class ThreadDataTransfer {
 public:
  explicit ThreadDataTransfer(std::function<void(const T&)> process)
      : process(std::move(process)), thread([this](const std::stop_token& stop) { Work(stop); }) {}

  void Enqueue(T value) {
    std::lock_guard guard(lock);
    waiting.push_back(std::move(value));
    arrived.notify_one();
  }

 private:
  void Work(const std::stop_token& stop) {
    std::unique_lock guard(lock);
    while (arrived.wait(guard, stop, [this] { return !waiting.empty(); })) {
      auto values = std::exchange(waiting, {});
      guard.unlock();
      for (auto& value : values) process(value);
      guard.lock();
    }
  }

  std::function<void(const T&)> process;
  std::mutex lock;
  std::condition_variable_any arrived;
  std::vector<T> waiting;
  std::jthread thread;
};
