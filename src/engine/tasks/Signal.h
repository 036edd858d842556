// Something that happens again and again, for tasks to wait for: each waiter hears the next time only.
#pragma once
#include "engine/tasks/AsyncExtensions.h"

template <class T = void>
class Signal {
 public:
  Task<T> Next(const CancellationToken& token = {}) {
    return AsyncExtensions::WithCancellation(waiters.emplace_back(), token).GetTask();
  }
  // Releases the waiters in the order in which they came. Who begins to wait meanwhile is not among them.
  template <class... V>
  void Send(const V&... value) {
    auto released = std::exchange(waiters, {});
    for (auto& waiter : released) waiter.TrySetResult(value...);
  }

 private:
  std::vector<TaskSource<T>> waiters;
};
