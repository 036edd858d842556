#include "engine/tasks/Task.h"

#include "engine/base/Run.h"

namespace {

struct UnfinishedTasks {
  Link all;
  UnfinishedTasks() {
    Run::BeforeEnd([this] { Abandon(); });
  }
  ~UnfinishedTasks() { Abandon(); }  // what began while the run ended
  void Abandon() {
    while (!all.IsAlone()) {
      auto* task = static_cast<TaskStrand*>(all.next);
      task->Leave();
      task->Abandon();
    }
  }
};

}  // namespace

void TaskStrand::Begin(std::coroutine_handle<> frame) {
  outermost = frame;
  JoinBefore(Run::Get<UnfinishedTasks>().all);
  Resume(frame);
  if (IsOver()) Leave();
}
