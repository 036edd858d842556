#include "engine/tasks/Loop.h"

#include <array>
#include <deque>
#include <mutex>

#include "engine/base/Enumerators.h"
#include "engine/base/Log.h"
#include "engine/base/Mistakes.h"
#include "engine/base/Run.h"
#include "engine/tasks/Background.h"

namespace {

constexpr int kMostPhysicsSteps = 10;  // in one frame; after a long pause the rest is forgotten

struct Steps {
  // An action may add others, which must not move it.
  std::array<std::deque<std::function<void()>>, size_t(Step::Count)> actions;
  std::array<Link, size_t(Step::Count)> waiting;
  double physicsDue = 0;
  CancellationSource exit;
};

std::mutex postedLock;
std::vector<std::function<void()>> posted;

// A run that has ended must not hear of work that was begun in it.
struct PostedOfThisRun {
  ~PostedOfThisRun() {
    std::lock_guard lock(postedLock);
    posted.clear();
  }
};

void ResumeWaiting(Link& waiting) {
  Link batch;
  batch.TakeAll(waiting);
  while (!batch.IsAlone()) {
    auto& wait = *static_cast<StepWait*>(batch.next);
    if (wait.IsCancelled() || wait.IsReady()) {
      wait.Resume();
    } else {
      wait.JoinBefore(waiting);
    }
  }
}

void RunStep(Steps& steps, Step step) {
  auto& actions = steps.actions[size_t(step)];
  for (size_t i = 0; i < actions.size(); ++i) Mistakes::Contain(NameOf(step), actions[i]);
  ResumeWaiting(steps.waiting[size_t(step)]);
}

void RunPosted() {
  Run::Get<PostedOfThisRun>();
  std::vector<std::function<void()>> actions;
  {
    std::lock_guard lock(postedLock);
    actions.swap(posted);
  }
  for (auto& action : actions) Mistakes::Contain("Loop::Post", action);
}

}  // namespace

Link& StepWait::ListOf(Step step) { return Run::Get<Steps>().waiting[size_t(step)]; }

void Loop::Frame(double realSeconds) {
  if (Workers::holdUpFrames) Workers::FinishAll();
  Time::Advance(realSeconds);
  Log::Deliver();
  RunPosted();
  auto& steps = Run::Get<Steps>();
  for (int i = 0; i < int(Step::Count); ++i) {
    if (Step(i) != Step::Physics) {
      RunStep(steps, Step(i));
      continue;
    }
    steps.physicsDue = std::min(steps.physicsDue + Time::Delta(), kPhysicsSeconds * kMostPhysicsSteps);
    for (; steps.physicsDue >= kPhysicsSeconds; steps.physicsDue -= kPhysicsSeconds)
      RunStep(steps, Step::Physics);
  }
}

void Loop::On(Step step, std::function<void()> action) {
  Run::Get<Steps>().actions[size_t(step)].push_back(std::move(action));
}

void Loop::Post(std::function<void()> action) {
  std::lock_guard lock(postedLock);
  posted.push_back(std::move(action));
}

const CancellationToken& Loop::ExitToken() { return Run::Get<Steps>().exit.Token(); }
void Loop::CancelExitToken() { Run::Get<Steps>().exit.Cancel(); }
