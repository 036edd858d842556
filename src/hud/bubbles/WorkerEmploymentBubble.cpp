#include "hud/bubbles/WorkerEmploymentBubble.h"

#include "engine/base/Time.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/benches/BenchTable.h"
#include "level/people/Worker.h"

COMPONENT(WorkerEmploymentBubble)

void WorkerEmploymentBubble::Show(Worker& worker, float seconds) {
  auto* bubble = BubbleLayerController::Make<WorkerEmploymentBubble>();
  if (!bubble) return;
  bubble->Follow(worker.Owner(), 160);
  bubble->StartProgress(seconds);
}
void WorkerEmploymentBubble::Show(BenchTable& place, float seconds) {
  auto* bubble = BubbleLayerController::Make<WorkerEmploymentBubble>();
  if (!bubble) return;
  bubble->Follow(place.Owner(), 80, place.top);  // the machine is seen at work
  bubble->StartProgress(seconds);
}

void WorkerEmploymentBubble::StartProgress(float seconds) {
  start = Time::Now();
  _time = seconds;
  progress->fill = 0;
}

void WorkerEmploymentBubble::OnFrame() {
  auto passed = float(Time::Now() - start);
  if (passed > _time) return Owner().Destroy();
  progress->fill = passed / _time;
}
