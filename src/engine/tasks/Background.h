// Work on another thread whose result arrives on the main thread.
#pragma once
#include "engine/tasks/Loop.h"
#include "engine/tasks/Task.h"

// Threads that begin work in the order in which it was given. They end when all of it is done.
class Workers {
 public:
  explicit Workers(int threads);
  ~Workers();
  void Run(std::function<void()> work);

  static Workers& Shared();  // for work that keeps no order

  static void FinishAll();  // waits for all work that anybody has begun
  // For tests, whose frames follow one another at once: they wait for this work, and for the network as long
  // as they say. So a busy machine needs no more of them than another.
  inline static bool holdUpFrames = false;

 private:
  struct Queue;
  std::unique_ptr<Queue> queue;
};

// The work must own all that it touches.
template <class F>
auto InBackground(F work, Workers& workers = Workers::Shared()) -> Task<std::invoke_result_t<F>> {
  using Result = std::invoke_result_t<F>;
  TaskSource<Result> source;
  auto task = source.GetTask();
  // The source belongs to the main thread: the worker only carries it there and back.
  auto shared = std::make_shared<TaskSource<Result>>(std::move(source));
  workers.Run([work = std::move(work), shared = std::move(shared)]() mutable {
    try {
      if constexpr (std::is_void_v<Result>) {
        work();
        Loop::Post([shared = std::move(shared)] { shared->TrySetResult(); });
      } else {
        auto result = std::make_shared<Result>(work());
        Loop::Post([shared = std::move(shared), result] { shared->TrySetResult(std::move(*result)); });
      }
    } catch (...) {
      Loop::Post([shared, failure = std::current_exception()] { shared->TrySetFailure(failure); });
    }
  });
  return task;
}
