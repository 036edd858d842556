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
  Condition condition;
  explicit ConditionWait(Condition condition, CancellationToken token)
      : StepWait(Step::Routines, std::move(token)), condition(std::move(condition)) {}
  bool IsReady() override { return condition(); }
  bool await_ready() { return IsCancelled() || condition(); }
};

struct NextStepWait final : StepWait {
  using StepWait::StepWait;
  bool await_ready() const { return IsCancelled(); }
};

// With a token, an await throws OperationCancelled once the token is cancelled.
inline NextStepWait NextFrame(CancellationToken token = {}) {
  return NextStepWait(Step::Routines, std::move(token));
}
inline NextStepWait EndOfFrame(CancellationToken token = {}) {
  return NextStepWait(Step::EndOfFrame, std::move(token));
}
inline NextStepWait NextPhysicsStep(CancellationToken token = {}) {
  return NextStepWait(Step::Physics, std::move(token));
}

// Tests the condition at once and then once a frame.
template <class Condition>
auto Until(Condition condition, CancellationToken token = {}) {
  return ConditionWait<Condition>(std::move(condition), std::move(token));
}
inline auto Seconds(double seconds, CancellationToken token = {}) {  // of game time
  return Until([end = Time::Now() + seconds] { return Time::Now() >= end; }, std::move(token));
}
inline auto RealSeconds(double seconds, CancellationToken token = {}) {
  return Until([end = Time::RealNow() + seconds] { return Time::RealNow() >= end; }, std::move(token));
}
