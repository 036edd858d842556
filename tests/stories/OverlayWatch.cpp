#include "stories/OverlayWatch.h"

#include <doctest/doctest.h>

#include "engine/input/Touches.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "tutorial/HoledScreen.h"

void OverlayWatch::Begin() {
  wayOnSince = Time::Now();
  tapped = {};
  touches = Touches::Get().changed.Subscribe([this](const Touch& touch) { Hear(touch); });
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
    if (touchable && !touchable->IsResting() && touchable->TakesPresses()) return touchable;
  }
  return nullptr;
}

static Touchable* AnswerOf(ScreenHole* hole) { return OverlayWatch::AnswerAt(CentreOf(ElementOf(*hole))); }

void OverlayWatch::Hear(const Touch& touch) {
  if (touch.phase != Touch::Began || !TutorialHole::Get().IsTutorialHoleCut()) return;
  auto holes = Holes();  // the others only stay bright beside the first
  auto* answer = AnswerAt(touch.position * (1 / ScreenRoot::Get().PixelsPerUnit()));
  if (holes.empty() || !answer || AnswerOf(holes[0]) != answer || tapped.Get() == holes[0]->Target()) return;
  tapped = holes[0]->Target();
  tappedSince = Time::Now();
}

void OverlayWatch::Look() {
  constexpr double kPatience = 10;
  bool isDark = TutorialHole::Get().IsTutorialHoleCut();
  auto holes = Holes();
  if (!isDark || std::ranges::any_of(holes, AnswerOf)) wayOnSince = Time::Now();
  bool isStillThere = std::ranges::find(holes, tapped.Get(), &ScreenHole::Target) != holes.end();
  if (!isDark || !isStillThere || !Application::Get().HasFocus()) tapped = {};
  bool isBlocked = Time::Now() - wayOnSince >= kPatience;
  bool leadsNowhere = tapped && Time::Now() - tappedSince >= kPatience;
  if (!isBlocked && !leadsNowhere) return;
  wayOnSince = tappedSince = Time::Now();
  std::string why = isBlocked ? "nothing in its holes answers a tap" : "what was tapped there leads nowhere";
  FAIL_CHECK("the tutorial's dark screen has blocked for ten seconds: ", why);
}
