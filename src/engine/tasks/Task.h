// A task is work that somebody may await: a download, a window being opened. It starts at once and runs to
// its end whether or not anybody awaits it; several can await one task. A failure that nobody awaited is
// logged.
#pragma once
#include <functional>
#include <optional>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Strand.h"

template <class T>
struct TaskValue {
  std::optional<T> value;
  const T& Read() const { return *value; }
};
template <>
struct TaskValue<void> {
  void Read() const {}
};

// As a link it stands in the list of unfinished tasks, which end with the run.
struct TaskStrand : Strand, Link {
  bool isDone = false;
  std::exception_ptr failure;
  bool isFailureKnown = false;
  std::source_location place;

  ~TaskStrand() override {
    if (failure && !isFailureKnown) ReportFailure(failure, place);
  }
  void Begin(std::coroutine_handle<> frame);
  void Finish() { End(); }
};

template <class T>
struct TaskState : TaskStrand, TaskValue<T> {};

template <class T>
struct TaskPromiseValue : StrandPromise {
  std::shared_ptr<TaskState<T>> state;
  template <class U = T>
  void return_value(U&& result) {
    state->value.emplace(std::forward<U>(result));
    state->isDone = true;
  }
};
template <>
struct TaskPromiseValue<void> : StrandPromise {
  std::shared_ptr<TaskState<void>> state;
  void return_void() { state->isDone = true; }
};

template <class T = void>
class [[nodiscard]] Task {
 public:
  using Value = T;

  struct promise_type : TaskPromiseValue<T> {
    Task get_return_object() {
      this->state = std::make_shared<TaskState<T>>();
      this->strand = this->state.get();
      return Task(this->state);
    }
    auto initial_suspend() noexcept {
      struct RunAtOnce {  // through its strand, so that the first step is like any other
        bool await_ready() noexcept { return false; }
        void await_suspend(std::coroutine_handle<promise_type> frame) noexcept {
          auto state = frame.promise().state;
          state->Begin(frame);
        }
        void await_resume() noexcept {}
      };
      return RunAtOnce{};
    }
    std::suspend_always final_suspend() noexcept { return {}; }
    void unhandled_exception() {
      this->state->failure = std::current_exception();
      this->state->place = this->place;
    }
  };

  explicit Task(std::shared_ptr<TaskState<T>> state) : state(std::move(state)) {}

  bool IsDone() const { return state->isDone; }    // has its result
  bool IsOver() const { return state->IsOver(); }  // done, failed or cancelled
  bool IsFailed() const { return state->failure != nullptr; }
  decltype(auto) Result() const {
    if (state->failure) {
      state->isFailureKnown = true;
      std::rethrow_exception(state->failure);
    }
    if (!state->isDone) throw OperationCancelled();
    return state->Read();
  }
  // Says that nobody needs to wait for it.
  void Forget() const {}

  struct End : Waiter {
    Task task;
    explicit End(Task task) : task(std::move(task)) {}
    bool await_ready() const { return task.IsOver(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> handle) {
      Suspend(handle, task.state->waiters);
    }
    T await_resume() const { return task.Result(); }
  };
  End operator co_await() const { return End(*this); }

 private:
  std::shared_ptr<TaskState<T>> state;
};

// Completes a task by hand. The first completion counts, later ones are ignored and answer false. Whoever
// awaits goes on inside the completing call.
template <class T = void>
class TaskSource {
 public:
  template <class... V>
  bool TrySetResult(V&&... value) {
    if (state->IsOver()) return false;
    if constexpr (!std::is_void_v<T>) state->value.emplace(std::forward<V>(value)...);
    state->isDone = true;
    std::shared_ptr(state)->Finish();
    return true;
  }
  bool TrySetCancelled() { return TrySetFailure(std::make_exception_ptr(OperationCancelled())); }
  bool TrySetFailure(std::exception_ptr failure) {
    if (state->IsOver()) return false;
    state->failure = std::move(failure);
    std::shared_ptr(state)->Finish();
    return true;
  }
  bool IsOver() const { return state->IsOver(); }
  Task<T> GetTask() const { return Task<T>(state); }

 private:
  std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
};

inline Task<> CompletedTask() {
  TaskSource<> source;
  source.TrySetResult();
  return source.GetTask();
}
template <class T>
Task<T> CompletedTask(T value) {
  TaskSource<T> source;
  source.TrySetResult(std::move(value));
  return source.GetTask();
}

// Ends when all have ended; the first failure in the order given is thrown.
template <class T>
Task<> WhenAll(std::vector<Task<T>> tasks) {
  for (auto& task : tasks) co_await task;
}
template <class... T>
Task<> WhenAll(Task<T>... tasks) {
  (..., (void)co_await tasks);
}

// The task's own end, or a cancellation as soon as the token is cancelled; the task itself goes on.
template <class T>
Task<T> WithCancellation(Task<T> task, CancellationToken token) {
  TaskSource<T> source;
  auto onCancel = token.Register([source]() mutable { source.TrySetCancelled(); });
  auto copyResult = [](Task<T> task, TaskSource<T> source) -> Task<> {
    try {
      if constexpr (std::is_void_v<T>) {
        co_await task;
        source.TrySetResult();
      } else {
        source.TrySetResult(co_await task);
      }
    } catch (...) {
      source.TrySetFailure(std::current_exception());
    }
  };
  copyResult(std::move(task), source).Forget();
  co_return co_await source.GetTask();
}

// The number of the task that ends first.
template <class T>
Task<size_t> WhenAny(std::vector<Task<T>> tasks) {
  TaskSource<size_t> first;
  auto tell = [](Task<T> task, size_t index, TaskSource<size_t> first) -> Task<> {
    try {
      co_await task;
    } catch (...) {  // an end like any other; whoever reads the task learns of it
    }
    first.TrySetResult(index);
  };
  for (size_t i = 0; i < tasks.size(); ++i) tell(tasks[i], i, first).Forget();
  co_return co_await first.GetTask();
}
