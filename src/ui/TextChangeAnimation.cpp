#include "ui/TextChangeAnimation.h"

#include "engine/tasks/Loop.h"

COMPONENT(TextChangeAnimation)

Routine<> TextChangeAnimation::Watch() {
  co_await Seconds(0.1);  // until it is filled
  for (;;) {
    co_await Until([this, last = text->GetText()] { return text->GetText() != last; });
    Animator::Of(*animator).SetTrigger("TextChanged");
  }
}
