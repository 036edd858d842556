#pragma once
#include <algorithm>
#include <condition_variable>
#include <deque>
#include <functional>
#include <iterator>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>

#include <fmt/format.h>

#include "engine/base/Mistakes.h"
#include "engine/base/TypeName.h"

// Takes values from any thread and has them processed in the order in which they come: on a thread of its
// own, or on the main thread, whose owner then calls Update once a frame. Its own thread ends when the last
// value is processed.
template <class T>
class ThreadDataTransfer {
 public:
  using Handler = std::function<void(const T&)>;

  explicit ThreadDataTransfer(bool processOnMainThread) {
    if (!processOnMainThread) thread = std::jthread([this](const std::stop_token& stop) { Work(stop); });
  }

  // Values wait until somebody processes them. An empty handler takes the last one away, which then gets
  // nothing more.
  void Process(Handler handler) {
    std::lock_guard pause(processing);
    Change([&] { process = handler ? std::make_shared<Handler>(std::move(handler)) : nullptr; });
  }
  void HoldProcess(bool holds) {
    Change([&] { holdProcess = holds; });
  }

  void Enqueue(T value) {
    Change([&] {
      if (!isDisposed) accumulator.push_back(std::move(value));
    });
  }
  // What is enqueued meanwhile waits for the next call.
  void Update() {
    Change([this] {
      std::ranges::move(accumulator, std::back_inserter(dispatcher));
      accumulator.clear();
    });
    while (ProcessNext()) {
    }
  }

  void Clear() {
    Change([this] {
      accumulator.clear();
      dispatcher.clear();
    });
  }
  // Drops what waits and all that still comes.
  void Dispose() {
    Change([this] { isDisposed = true; });
    Clear();
    thread.request_stop();
  }

  std::string ToString() {
    std::lock_guard guard(lock);
    return fmt::format("ThreadDataTransfer of {}: {} dispatching, {} accumulated", TypeName<T>(),
                       dispatcher.size(), accumulator.size());
  }

 private:
  template <class F>
  void Change(F change) {
    std::lock_guard guard(lock);
    change();
    changed.notify_all();
  }

  void Work(const std::stop_token& stop) {
    auto hasWork = [this] { return process && !holdProcess && !(accumulator.empty() && dispatcher.empty()); };
    for (;;) {
      std::unique_lock guard(lock);
      if (!changed.wait(guard, stop, hasWork)) return;
      guard.unlock();
      Update();
    }
  }

  bool ProcessNext() {
    std::lock_guard work(processing);
    std::unique_lock guard(lock);
    if (!process || holdProcess || dispatcher.empty()) return false;
    T value = std::move(dispatcher.front());
    dispatcher.pop_front();
    auto handler = process;  // it may put another in its place
    guard.unlock();
    Mistakes::Contain("ThreadDataTransfer", [&] { (*handler)(value); });
    return true;
  }

  std::recursive_mutex processing;  // held while a value is processed
  std::mutex lock;                  // of all that follows
  std::condition_variable_any changed;
  std::shared_ptr<Handler> process;
  std::deque<T> accumulator, dispatcher;
  bool holdProcess = false, isDisposed = false;
  std::jthread thread;
};
