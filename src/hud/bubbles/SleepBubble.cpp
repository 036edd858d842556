#include "hud/bubbles/SleepBubble.h"

#include "engine/animation/Animator.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/LevelNews.h"
#include "level/people/Worker.h"

COMPONENT(SleepBubble)

void SleepBubble::Show(Worker& worker) {
  auto* bubble = BubbleLayerController::Make<SleepBubble>();
  if (!bubble) return;
  bubble->Follow(worker.Owner(), 160);
  Animator::Of(bubble->Owner()).SetTrigger("Wait");
  LevelNews::Get().workerAsleep.Subscribe(bubble, [bubble, sleeper = Ref(&worker)](Worker& woken, bool) {
    if (sleeper == Ref(&woken)) bubble->Owner().Destroy();
  });
}
