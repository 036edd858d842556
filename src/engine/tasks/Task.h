// A task is work that somebody may await: a download, a window being opened. It starts at once and runs to
// its end whether or not anybody awaits it; several can await one task. A failure that nobody awaited is
// logged.
//
// A component's task goes on when the component is destroyed: its fields stay readable, while every Ref to
// what went with it is empty.
#pragma once
#include <memory>
#include <optional>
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
    promise_type() = default;
    // For methods of objects with shared owners: the object stays in memory until its tasks are over.
    template <class Self, class... A>
      requires requires(Self& self) { self.weak_from_this(); }
    explicit promise_type(Self& self, A&...) : kept(self.weak_from_this().lock()) {}
    std::shared_ptr<const void> kept;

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

  struct Ending : Waiter {
    Task task;
    explicit Ending(Task task) : task(std::move(task)) {}
    bool await_ready() const { return task.IsOver(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> handle) {
      Suspend(handle, task.state->waiters);
    }
    void await_resume() const {}
  };
  struct End : Ending {
    using Ending::Ending;
    T await_resume() const { return this->task.Result(); }
  };
  End operator co_await() const { return End(*this); }
  // co_await task.Over() waits for the end, whatever it is, and leaves the result to others.
  Ending Over() const { return Ending(*this); }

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
  for (auto& task : tasks) co_await task.Over();
  for (auto& task : tasks) (void)task.Result();
}
template <class... T>
Task<> WhenAll(Task<T>... tasks) {
  (co_await tasks.Over(), ...);
  ((void)tasks.Result(), ...);
}

// The number of the task that ends first.
template <class T>
Task<size_t> WhenAny(std::vector<Task<T>> tasks) {
  TaskSource<size_t> first;
  auto tell = [](Task<T> task, size_t index, TaskSource<size_t> first) -> Task<> {
    co_await task.Over();
    first.TrySetResult(index);
  };
  for (size_t i = 0; i < tasks.size(); ++i) tell(tasks[i], i, first).Forget();
  co_return co_await first.GetTask();
}

// The task's own end, or a cancellation as soon as the token is cancelled; the task itself goes on.
template <class T>
Task<T> WithCancellation(Task<T> task, CancellationToken token) {
  TaskSource<> cancelled;
  auto onCancel = token.Register([cancelled]() mutable { cancelled.TrySetResult(); });
  auto isOver = [](Task<T> task) -> Task<> { co_await task.Over(); };
  co_await WhenAny(std::vector{isOver(task), cancelled.GetTask()});
  if (token.IsCancelled()) throw OperationCancelled();
  co_return task.Result();
}
