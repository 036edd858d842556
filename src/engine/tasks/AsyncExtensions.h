// What services often need of their tasks and of those who cancel them.
#pragma once
#include "engine/tasks/Loop.h"
#include "engine/tasks/Task.h"

namespace AsyncExtensions {

// A source of one's own that is also cancelled with the given one.
inline CancellationSource CreateLinkedSource(const CancellationToken& token) {
  return CancellationSource(token);
}
inline CancellationSource CreateLinkedSource(const CancellationSource& source) {
  return CreateLinkedSource(source.Token());
}

// Cancels the source with the token, unless its task has ended before.
template <class T>
TaskSource<T> WithCancellation(TaskSource<T> source, CancellationToken token) {
  auto follow = [](TaskSource<T> source, CancellationToken token) -> Task<> {
    auto cancelling = token.Register([source]() mutable { source.TrySetCancelled(); });
    co_await source.GetTask().Over();
  };
  follow(source, std::move(token)).Forget();
  return source;
}

inline auto DelaySeconds(double seconds, CancellationToken token) {  // of game time
  return Seconds(seconds, std::move(token));
}

}  // namespace AsyncExtensions
