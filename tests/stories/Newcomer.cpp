#include "stories/Newcomer.h"

#include "engine/input/BackKey.h"
#include "engine/input/Finger.h"
#include "engine/render/Collider.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "game/player/TutorialUserDataStorage.h"
#include "tutorial/HoledScreen.h"
#include "tutorial/Tutorial2dArrow.h"
#include "tutorial/Tutorial3dArrow.h"
#include "tutorial/TutorialBubble.h"

bool Newcomer::HasLearnt(Lesson lesson) { return TutorialUserDataStorage::Get().IsStepComplete(lesson); }

static std::string NameOf(Object* object) {
  auto* shown = dynamic_cast<SceneObject*>(object);
  return shown ? shown->name : "";
}

// Somebody may stand before the thing.
static Vector2 PlaceToTap(SceneObject& thing) {
  Bounds box = thing.Find<Collider>()->WorldBounds();
  Vector2 place;
  for (float height : {0.f, .25f, .5f}) {
    place = ScreenRoot::Get().PointOver(box.Centre() + Vector3{0, box.Size().y * height, 0});
    if (OverlayWatch::AnswerAt(place) == thing.Find<Touchable>()) break;
  }
  return place;
}

// What catches the eye first.
Newcomer::Hint Newcomer::FindHint() {
  auto& screen = ScreenRoot::Get();
  if (TutorialHole::Get().IsTutorialHoleCut()) {
    auto& hole = *OverlayWatch::Holes().front();
    return {"hole over " + NameOf(hole.Target()), CentreOf(ElementOf(hole))};
  }
  auto* hand = screen.FindBelow<Tutorial2dArrow>();
  if (hand && hand->canvasGroup->alpha > 0) {
    return {"hand over " + NameOf(hand->Target()), hand->Fingertip()};
  }
  if (WindowController::Get().AnyWindowIsOpened()) return {};
  auto* arrow = Scene::Get().Root().FindBelow<Tutorial3dArrow>();
  if (arrow && arrow->Target()) {
    return {"arrow over " + arrow->Target()->name, PlaceToTap(*arrow->Target())};
  }
  if (auto* bubble = TutorialBubble::Get()) return {"bubble", CentreOf(ElementOf(*bubble))};
  return {};
}

void Newcomer::TapAt(Vector2 canvasPoint) {
  Finger().Tap(canvasPoint * ScreenRoot::Get().PixelsPerUnit());
  Wait(0.3);
}

// What any player does when nobody tells him.
void Newcomer::GoOn() {
  if (Tap("_chestButton")) {  // one of three gifts
    Wait(4);
    return TapAt({ScreenRoot::Get().Size().x / 2, ScreenRoot::Get().Size().y - 30});
  }
  for (auto* button : {"rewardButton", "okButton", "toNextButton", "startButton", "confirmButton",
                       "closeButton", "upgradeButton"}) {
    for (size_t i = 0; Find(button, i); ++i) {
      if (Tap(button, i)) return Wait(1);
    }
  }
  if (WindowController::Get().AnyWindowIsOpened()) BackKey::Get().Press();
}

bool Newcomer::FollowsUntil(const std::function<bool()>& isThere, double mostSeconds) {
  for (double left = mostSeconds; !isThere(); left -= 0.5) {
    if (left < 0) return false;
    Wait(0.5);
    auto hint = FindHint();
    if (hint.what.empty()) {
      GoOn();
      continue;
    }
    if (seen.insert(hint.what).second) {
      Wait(2.5);  // until the hand helps
      Look("tutorial-" + std::to_string(seen.size()));
      if (isKilled) {
        KillAndRestart();
        ComeBack();
        continue;
      }
    }
    if (!TutorialHole::Get().IsTutorialHoleCut() && Tap("installButton")) continue;
    TapAt({ScreenRoot::Get().Size().x - 60, 900});  // beside it, where nothing is
    if (FindHint().what == hint.what) TapAt(FindHint().place);
  }
  return true;
}
