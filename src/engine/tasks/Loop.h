// The frame: its steps in their order, and the coroutines that wait for one of them.
#pragma once
#include <functional>
#include <utility>
#include <vector>

#include "engine/base/Time.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Strand.h"

enum class Step {
  Input,     // results of other threads, touches and keys
  Physics,   // at a fixed pace: none, one or several times a frame
  Update,    // scene objects: first-frame step, then per-frame step
  Routines,  // coroutines go on
  Animation,
  LateUpdate,  // after all movement
  Layout,
  Draw,
  EndOfFrame,
  CleanUp,  // what was destroyed goes
  Count
};

class Loop {
 public:
  static constexpr double kPhysicsSeconds = 0.02;

  // One whole frame. Tests call it with any length.
  static void Frame(double realSeconds);

  static void On(Step step, std::function<void()> action);
  // Runs the action on the main thread in the next frame; any thread may call.
  static void Post(std::function<void()> action);

  // Cancelled when the application quits.
  static const CancellationToken& ExitToken();
  static void CancelExitToken();
};

struct StepWait : Waiter {
  explicit StepWait(Step step, CancellationToken token) : step(step), token(std::move(token)) {}
  virtual bool IsReady() { return true; }

  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> handle) {
    Suspend(handle, ListOf(step));
  }
  void await_resume() const {
    if (token.IsCancelled()) throw OperationCancelled();
  }
  bool IsCancelled() const { return token.IsCancelled(); }

 protected:
  ~StepWait() = default;

 private:
  static Link& ListOf(Step step);
  Step step;
  CancellationToken token;
};

template <class Condition>
struct ConditionWait final : StepWait {
  explicit ConditionWait(Condition condition, CancellationToken token)
      : StepWait(Step::Routines, std::move(token)), condition(std::move(condition)) {}
  bool await_ready() { return IsCancelled() || condition(); }
  bool IsReady() override {
    try {
      return condition();
    } catch (...) {  // is thrown where it is awaited
      mistake = std::current_exception();
      return true;
    }
  }
  void await_resume() const {
    if (mistake) std::rethrow_exception(mistake);
    StepWait::await_resume();
  }

 private:
  Condition condition;
  std::exception_ptr mistake;
};

struct NextStepWait final : StepWait {
  using StepWait::StepWait;
  bool await_ready() const { return IsCancelled(); }
};

// With a token, an await throws OperationCancelled once the token is cancelled.
inline NextStepWait EndOfFrame(CancellationToken token = {}) {
  return NextStepWait(Step::EndOfFrame, std::move(token));
}

// Tests the condition at once and then once a frame.
template <class Condition>
auto Until(Condition condition, CancellationToken token = {}) {
  return ConditionWait<Condition>(std::move(condition), std::move(token));
}

// By one of Time's clocks. At least until the next frame: a loop that waits for no time must not hang the
// game.
inline auto UntilPassed(double seconds, double (*clock)(), CancellationToken token) {
  return Until([clock, end = clock() + seconds,
                frame = Time::Frame()] { return Time::Frame() != frame && clock() >= end; },
               std::move(token));
}
inline auto Seconds(double seconds, CancellationToken token = {}) {  // of game time
  return UntilPassed(seconds, Time::Now, std::move(token));
}
inline auto RealSeconds(double seconds, CancellationToken token = {}) {
  return UntilPassed(seconds, Time::RealNow, std::move(token));
}
inline auto NextFrame(CancellationToken token = {}) { return Seconds(0, std::move(token)); }

// Until the task is over, but no longer than this; the task goes on. The caller keeps it meanwhile.
template <class T>
auto UntilOver(const T& task, double mostRealSeconds) {
  return Until(
      [&task, end = Time::RealNow() + mostRealSeconds] { return task.IsOver() || Time::RealNow() >= end; });
}
