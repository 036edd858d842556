#include "engine/tasks/Routine.h"

namespace {

struct RoutineStrand : Strand {
  explicit RoutineStrand(std::coroutine_handle<> frame) { outermost = frame; }
  ~RoutineStrand() override {
    if (outermost) outermost.destroy();
  }
};

}  // namespace

RoutineHandle Routines::Start(Routine<> routine) {
  std::erase_if(running, [](auto& strand) { return strand->IsOver(); });
  auto frame = routine.Release();
  auto strand = std::make_shared<RoutineStrand>(frame);
  frame.promise().strand = strand.get();
  running.push_back(strand);
  strand->Resume(frame);
  return RoutineHandle(strand);
}

void Routines::StopAll() {
  for (auto& strand : std::exchange(running, {})) strand->Stop();
}

void Routines::AbandonAll() {
  for (auto& strand : std::exchange(running, {})) strand->Abandon();
}
