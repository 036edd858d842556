#include "stories/OverlayWatch.h"

#include <doctest/doctest.h>

#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "tutorial/HoledScreen.h"

void OverlayWatch::Begin() {
  wayOnSince = Time::Now();
  Loop::On(Step::EndOfFrame, [this] { Look(); });
}

std::vector<ScreenHole*> OverlayWatch::Holes() {
  std::vector<ScreenHole*> holes;
  ScreenRoot::Get().CollectBelow(holes);
  std::erase_if(holes, [](auto* hole) { return !hole->IsActive(); });  // the template
  return holes;
}

Touchable* OverlayWatch::AnswerAt(Vector2 canvasPoint) {
  auto& screen = ScreenRoot::Get();
  SceneObject* found = screen.FindTouched(canvasPoint);
  if (found && !static_cast<Element*>(found)->IsInteractableInTree()) return nullptr;
  auto hit = found ? std::nullopt : screen.HitLevel(canvasPoint * screen.PixelsPerUnit());
  if (hit) found = &hit->collider->Owner();
  for (; found; found = found->Parent()) {
    auto* touchable = found->Find<Touchable>();
    if (touchable && touchable->isInteractive && touchable->TakesPresses()) return touchable;
  }
  return nullptr;
}

void OverlayWatch::Look() {
  constexpr double kPatience = 10;
  auto answers = [](auto* hole) { return AnswerAt(CentreOf(static_cast<Element&>(hole->Owner()))); };
  if (!TutorialHole::Get().IsTutorialHoleCut() || std::ranges::any_of(Holes(), answers))
    wayOnSince = Time::Now();
  if (Time::Now() - wayOnSince < kPatience) return;
  wayOnSince = Time::Now();
  FAIL_CHECK(
      "the tutorial's dark screen has blocked for ten seconds, and nothing in its holes answers a tap");
}
