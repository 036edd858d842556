#include "events/seasonal/SecondaryEventAnimatedView.h"

#include <fmt/format.h>

#include "engine/tasks/Loop.h"
#include "engine/ui/Element.h"
#include "game/base/RandomHelper.h"
#include "sound/SoundsManager.h"

COMPONENT(CatSecondaryEventAnimatedView)
COMPONENT(ChristmasTreeSecondaryEventAnimatedView)

void CatSecondaryEventAnimatedView::SetStartState(int level, int maxLevel) {
  mood = level == 0 ? "idle_sad" : level > maxLevel / 2 ? "idle_happy" : "idle_normal";
  cat->GetAnimator().Play(mood);
  StopRoutines();
  StartRoutine(Speak());
}

Routine<> CatSecondaryEventAnimatedView::Speak() {
  using enum AudioClips;
  std::array sounds{Event_HomlessCat_Glad1, Event_HomlessCat_Glad2};
  if (mood == "idle_sad") sounds = {Event_HomlessCat_Sad1, Event_HomlessCat_Sad2};
  if (mood == "idle_happy") sounds = {Event_HomlessCat_Purr1, Event_HomlessCat_Purr2};
  while (true) {
    SoundsManager::Get().PlayOneShotUI(RandomHelper::AnyOf(sounds));
    co_await Seconds(cat->LengthOf(mood));
  }
}

void ChristmasTreeSecondaryEventAnimatedView::SetStartState(int level, int) {
  for (size_t i = 0; i < panels.size(); ++i) panels[i]->SetActive(int(i) < level);
  animal->GetAnimator().Play("idle");
}

void ChristmasTreeSecondaryEventAnimatedView::AnimateByClick() {
  crown->SetTrigger("Click");
  if (animal->GetAnimator().StateName() == "reaction") return;
  animal->GetAnimator().Play("reaction");
  animal->GetAnimator().Queue("idle");
}

void ChristmasTreeSecondaryEventAnimatedView::AnimateByLevel(int level, int) {
  if (level < 1 || level > int(panels.size())) return;
  auto& panel = *panels[size_t(level - 1)];
  panel.SetActive(true);
  Animator::Of(panel).SetTrigger(fmt::format("Stage{}", level));
}
