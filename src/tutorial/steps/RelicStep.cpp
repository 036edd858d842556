#include "tutorial/steps/RelicStep.h"

#include "engine/tasks/Loop.h"
#include "equipment/relics/CardShowWindow.h"
#include "equipment/relics/RelicWindow.h"
#include "game/money/PlayerHelper.h"
#include "game/relics/RelicHelper.h"

static bool IsOpen() { return RelicWindow::Get() && !RelicWindow::Get()->IsHiding(); }
// A quick player may have opened another's card, which he can close.
static bool IsShown(RelicType type) {
  return CardShowWindow::Get() && CardShowWindow::Get()->Relic().type == type;
}

static bool CanPay(RelicType type) {
  double price = RelicHelper::GetLevelPrice(*RelicStorage::Get().GetRelicByType(type));
  return PlayerHelper::Get().CanBuy(CurrencyType::Hard, price);
}

bool RelicStep::HasRelic(RelicType type) { return RelicHelper::GetValue(type) > 0; }

// Some players get the next relic by a button of its own, the others choose. Each one that they get moves the
// cards, and whoever has spent his gems on others has learnt enough.
Routine<> RelicStep::GetRelic(RelicType type) {
  while (!HasRelic(type)) {
    if (!CanPay(type)) throw OperationCancelled();
    co_await FocusOnRectTransform(ButtonOf(TutorialUnlockButtonType::RelicWindowButton), IsOpen);
    Ref<Element> next = RelicWindow::Get()->GetOpenNewRelicButton();
    bool isChosen = !next;
    if (next) co_await FocusOnRectTransform(next, [=] { return HasRelic(type) || !IsOpen(); });
    if (!IsOpen()) continue;
    Ref<Element> card = RelicWindow::Get()->GetRelic(type);
    auto isThere = [=] { return IsOpen() && RelicWindow::Get()->GetRelic(type) == card.Get(); };
    co_await FocusOnRectTransform(card, [=] { return IsShown(type) || !isThere(); });
    if (isChosen && IsShown(type) && CanPay(type))
      co_await FocusOnRectTransform(&CardShowWindow::Get()->BuyButton(),
                                    [=] { return HasRelic(type) || !CardShowWindow::Get(); });
  }
}

Routine<> RelicStep::LeaveRelics() {
  co_await Until([] { return !CardShowWindow::Get() || CardShowWindow::Get()->IsHiding(); });
  if (IsOpen())
    co_await FocusOnRectTransform(&RelicWindow::Get()->GetCloseButtonContainer(), [] { return !IsOpen(); });
}
