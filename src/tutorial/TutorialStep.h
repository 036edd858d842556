// A lesson of the tutorial. Each has a file in steps/, or shares it with its twin, that reads as the story of
// what the friendly hand shows:
//
//   // Boosts are worth a look.
//   class TutorialStepFreeSkipTime : public TutorialStep {
//     Lesson id() const override { return Lesson::FreeSkipTime; }
//     bool CanStartStep() const override { return IsUndisturbed() && ...; }
//     Routine<> Play() override {
//       co_await FocusOnRectTransform(Unlock(BoostWindowButton), [] { return ABoostWindow::Get(); });
//       ...
//     }
//   };
//   TUTORIAL_STEP(TutorialStepFreeSkipTime)
//
// A new one joins `Lesson`, and `kOrder` in TutorialStep.cpp: TutorialController offers the lessons in that
// order. A killed game begins an unfinished one anew, so it must make sense from any moment on.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/tasks/Routine.h"
#include "engine/ui/Element.h"
#include "game/base/EEventType.h"
#include "game/player/Lesson.h"
#include "modules/gameplay_components/TutorialUnlockButtonType.h"

class TutorialStep {
 public:
  virtual ~TutorialStep() = default;

  virtual Lesson id() const = 0;
  // Buttons that stay locked until the lesson opens them.
  virtual std::vector<TutorialUnlockButtonType> UnlockItems() const { return {}; }

  // Taught only in the restaurant of such an event, and over when the player leaves it.
  virtual std::optional<EEventType> Event() const { return {}; }

  virtual bool IsAutoFinish() const { return false; }  // the player knows all that
  virtual bool AutoSkip() const;                       // not now: the others come first
  virtual bool CanStartStep() const = 0;               // asked in each frame until it is true
  virtual bool HasActiveId() const { return true; }    // others may see in ActiveTutorial that it runs
  virtual Routine<> Play() = 0;
  virtual void OnFinishStep();  // early for those that have taught all before their end

  using Maker = std::unique_ptr<TutorialStep> (*)();
  static bool Register(Maker maker);
  static std::vector<std::unique_ptr<TutorialStep>> MakeAll();  // in the order in which they are offered

 protected:
  using Condition = std::function<bool()>;
  using Ending = AtEnd<std::function<void()>>;

  // What the player may have closed, or what may be gone, since the last wait: a lesson asks for it anew, and
  // ends where it has nothing to go on with. What it must hold over a wait is a Ref.
  template <class T>
  static T& Need(T* thing) {
    if (!thing) throw OperationCancelled();
    return *thing;
  }

  // Unlocks a feature's button before the player's eyes. Of several, the answer is the one in the dock.
  static Ref<Element> Unlock(TutorialUnlockButtonType type);
  static Ref<Element> ButtonOf(TutorialUnlockButtonType type);
  // Darkens all but this, and soon the hand taps on it, until the condition holds. Where there is nothing to
  // show, or no longer, the lesson ends. Something else can stay bright beside it.
  static Routine<> FocusOnRectTransform(Ref<Element> target, Condition waitUntil, Ref<Element> besides = {});
  // The same from step to step, until the condition holds. The player may open, close or buy something else
  // meanwhile: what he must tap next is asked for in each frame, and where there is nothing the lesson ends.
  static Routine<> Lead(Condition isOver, std::function<Element*()> findNext);
  // Only the hand, while the player does what he likes.
  static Routine<> PointUntil(Ref<Element> element, Condition isOver, float size = 1);
  // The gull tells about what can be seen there. It takes some seconds.
  static Routine<> Tell(Ref<Element> element, int text, bool isAbove = true);
  // An arrow hops over the thing in the level until a tap has made it go.
  static Routine<> PointAt(SceneObject& thing, float higher = 0);
  // The gull says it above the element, or below, until the result goes.
  [[nodiscard]] static Ending Say(Element& pinnedObject, int text, bool isAbove = true, int distance = 0);

  static bool IsUndisturbed();           // a level is there, no window before it, no prize on its way
  static bool IsFirstTimeIn(int level);  // of the restaurants; after the last the player begins again
  // He has come so far in that restaurant, or beyond it.
  static bool HasReached(int level, float progress);
};

#define TUTORIAL_STEP(Class)                            \
  [[maybe_unused]] static const bool is##Class##Known = \
      TutorialStep::Register([]() -> std::unique_ptr<TutorialStep> { return std::make_unique<Class>(); });
