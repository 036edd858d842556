#include "hud/bubbles/WorkerEmploymentBubble.h"

#include "engine/tasks/Loop.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/benches/BenchTable.h"
#include "level/people/Worker.h"

COMPONENT(WorkerEmploymentBubble)

void WorkerEmploymentBubble::Show(Worker& worker, float seconds) {
  auto* bubble = BubbleLayerController::Make<WorkerEmploymentBubble>();
  if (!bubble) return;
  bubble->Follow(worker.Owner(), 160);
  bubble->StartRoutine(bubble->StartProgress(seconds));
}
void WorkerEmploymentBubble::Show(BenchTable& place, float seconds) {
  auto* bubble = BubbleLayerController::Make<WorkerEmploymentBubble>();
  if (!bubble) return;
  bubble->Follow(place.Owner(), 0, place.top);
  bubble->StartRoutine(bubble->StartProgress(seconds));
}

Routine<> WorkerEmploymentBubble::StartProgress(float seconds) {
  for (double start = Time::Now(); Time::Now() <= start + seconds; co_await NextFrame())
    progress->fill = float(Time::Now() - start) / seconds;
  Owner().Destroy();
}
