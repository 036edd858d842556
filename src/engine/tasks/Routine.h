// A routine is a script of waits: "walk there, cook for three seconds, carry it away". It belongs to whoever
// started or awaits it and ends with them; what its frame holds is released then, wherever it stands.
//
//   Routine<> Oven::Bake() {
//     for (;;) {
//       co_await Seconds(bakeSeconds);
//       ++baked;
//     }
//   }
//
// What must be undone stands beside what is done: AtEnd light([this] { _light->SetActive(false); });
#pragma once
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/Mistakes.h"
#include "engine/tasks/Strand.h"

// Stands in a coroutine's frame and cleans up when the frame goes: at its end, after a mistake, when it is
// stopped, and when its component or the run ends. Other objects may be gone by then: reach them by Ref.
template <class F>
class [[nodiscard]] AtEnd {
 public:
  explicit AtEnd(F cleanUp) : cleanUp(std::move(cleanUp)) {}
  AtEnd(const AtEnd&) = delete;
  ~AtEnd() { Mistakes::Contain("AtEnd", cleanUp); }

 private:
  F cleanUp;
};

template <class T>
struct RoutineResult {
  std::optional<T> value;
  template <class U = T>
  void return_value(U&& result) {
    value.emplace(std::forward<U>(result));
  }
  T Take() { return std::move(*value); }
};
template <>
struct RoutineResult<void> {
  void return_void() {}
  void Take() {}
};

template <class T = void>
class [[nodiscard]] Routine {
 public:
  struct promise_type : StrandPromise, RoutineResult<T> {
    std::coroutine_handle<> awaiting = std::noop_coroutine();
    std::exception_ptr failure;

    ~promise_type() {
      if (failure) ReportFailure(failure, this->place);
    }
    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
      struct GoOn {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept {
          return ended.promise().awaiting;
        }
        void await_resume() noexcept {}
      };
      return GoOn{};
    }
    void unhandled_exception() { failure = std::current_exception(); }
  };

  Routine(Routine&& other) noexcept : frame(std::exchange(other.frame, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(frame, other.frame);
    return *this;
  }
  ~Routine() {
    if (frame) frame.destroy();
  }

  // Awaiting a routine runs it as a part of the awaiting one.
  bool await_ready() const { return false; }
  template <class Promise>
  std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> awaiting) {
    frame.promise().strand = awaiting.promise().strand;
    frame.promise().awaiting = awaiting;
    return frame;
  }
  T await_resume() {
    if (auto failure = std::exchange(frame.promise().failure, nullptr)) std::rethrow_exception(failure);
    return frame.promise().Take();
  }

  std::coroutine_handle<promise_type> Release() { return std::exchange(frame, nullptr); }

 private:
  explicit Routine(std::coroutine_handle<promise_type> frame) : frame(frame) {}
  std::coroutine_handle<promise_type> frame;
};

// A started routine. Handles are cheap copies; an empty one counts as over. Can be awaited.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool IsRunning() const { return strand && !strand->IsOver(); }
  void Stop() const {
    if (strand) strand->Stop();
  }

  struct End : Waiter {
    std::shared_ptr<Strand> awaited;
    explicit End(std::shared_ptr<Strand> awaited) : awaited(std::move(awaited)) {}
    bool await_ready() const { return !awaited || awaited->IsOver(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> handle) {
      Suspend(handle, awaited->waiters);
    }
    void await_resume() const {}
  };
  End operator co_await() const { return End(strand); }

 private:
  friend class Routines;
  explicit RoutineHandle(std::shared_ptr<Strand> strand) : strand(std::move(strand)) {}
  std::shared_ptr<Strand> strand;
};

// The routines of one owner: they end with it.
class Routines {
 public:
  Routines() = default;
  Routines(const Routines&) = delete;
  ~Routines() { StopAll(); }

  // Runs the routine up to its first wait before it returns.
  RoutineHandle Start(Routine<> routine);
  // A lambda with captures is kept as long as its routine runs.
  template <class F>
    requires std::is_invocable_r_v<Routine<>, F>
  RoutineHandle Start(F script) {
    return Start([](F script) -> Routine<> { co_await script(); }(std::move(script)));
  }
  void StopAll();
  void AbandonAll();  // without waking who awaits them

 private:
  std::vector<std::shared_ptr<Strand>> running;
};
