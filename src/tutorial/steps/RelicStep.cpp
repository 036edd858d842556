#include "tutorial/steps/RelicStep.h"

#include "engine/tasks/Loop.h"
#include "equipment/relics/CardShowWindow.h"
#include "equipment/relics/RelicWindow.h"
#include "game/money/PlayerHelper.h"
#include "game/relics/RelicHelper.h"

static bool IsOpen() { return RelicWindow::Get() && !RelicWindow::Get()->IsHiding(); }
static bool IsShown(RelicType type) {
  return CardShowWindow::Get() && CardShowWindow::Get()->Relic().type == type;
}

static bool CanPay(RelicType type) {
  double price = RelicHelper::GetLevelPrice(*RelicStorage::Get().GetRelicByType(type));
  return PlayerHelper::Get().CanBuy(CurrencyType::Hard, price);
}

bool RelicStep::HasRelic(RelicType type) { return RelicHelper::GetValue(type) > 0; }

Routine<> RelicStep::GetRelic(RelicType type) {
  co_await Lead([=] { return HasRelic(type) && (IsShown(type) || !IsOpen()); },
                [=] { return FindNext(type); });
}

// Some players get the next relic by a button of its own and look at its card then, the others choose.
// Whoever has spent his gems on others has learnt enough.
Element* RelicStep::FindNext(RelicType type) {
  if (!HasRelic(type) && !CanPay(type)) return nullptr;
  if (!IsOpen()) return ButtonOf(TutorialUnlockButtonType::RelicWindowButton).Get();
  auto* getNext = RelicWindow::Get()->GetOpenNewRelicButton();
  if (getNext && !HasRelic(type)) return getNext;
  return IsShown(type) ? &CardShowWindow::Get()->BuyButton() : RelicWindow::Get()->GetRelic(type);
}

Routine<> RelicStep::LeaveRelics() {
  co_await Until([] { return !CardShowWindow::Get() || CardShowWindow::Get()->IsHiding(); });
  if (IsOpen())
    co_await FocusOnRectTransform(&RelicWindow::Get()->GetCloseButtonContainer(), [] { return !IsOpen(); });
}
