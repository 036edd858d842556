#include "tutorial/steps/RelicStep.h"

#include "engine/tasks/Loop.h"
#include "equipment/relics/CardShowWindow.h"
#include "equipment/relics/RelicWindow.h"
#include "game/relics/RelicHelper.h"

static bool IsOpen() { return RelicWindow::Get() && !RelicWindow::Get()->IsHiding(); }
// A quick player may have opened another's card, which he can close.
static bool IsShown(RelicType type) {
  return CardShowWindow::Get() && CardShowWindow::Get()->Relic().type == type;
}

bool RelicStep::HasRelic(RelicType type) { return RelicHelper::GetValue(type) > 0; }

// Some players get the next relic by a button of its own, the others choose.
Routine<> RelicStep::GetRelic(RelicType type) {
  while (!HasRelic(type)) {
    co_await FocusOnRectTransform(ButtonOf(TutorialUnlockButtonType::RelicWindowButton), IsOpen);
    Ref<Element> next = RelicWindow::Get()->GetOpenNewRelicButton();
    bool isChosen = !next;
    if (next) co_await FocusOnRectTransform(next, [=] { return HasRelic(type) || !IsOpen(); });
    if (!IsOpen()) continue;
    co_await FocusOnRectTransform(RelicWindow::Get()->GetRelic(type),
                                  [=] { return IsShown(type) || !IsOpen(); });
    if (isChosen && IsShown(type))
      co_await FocusOnRectTransform(&CardShowWindow::Get()->BuyButton(),
                                    [=] { return HasRelic(type) || !CardShowWindow::Get(); });
  }
}

Routine<> RelicStep::LeaveRelics() {
  co_await Until([] { return !CardShowWindow::Get() || CardShowWindow::Get()->IsHiding(); });
  if (IsOpen())
    co_await FocusOnRectTransform(&RelicWindow::Get()->GetCloseButtonContainer(), [] { return !IsOpen(); });
}
