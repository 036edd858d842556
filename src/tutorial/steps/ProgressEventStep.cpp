#include "tutorial/steps/ProgressEventStep.h"

#include "engine/tasks/Loop.h"

Routine<> ProgressEventStep::Leave(Element& closeButton) {
  constexpr double kReadingTime = 10;
  Ref<Element> button = &closeButton;
  co_await Until([&, end = Time::Now() + kReadingTime] { return !button || Time::Now() >= end; });
  if (button) co_await PointUntil(button, [&] { return !button; });
}
