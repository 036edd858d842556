#include "events/progress/bubbles/ProgressEventBenchProductionBubble.h"

#include <algorithm>

#include "engine/input/Touchable.h"
#include "engine/ui/CentreOf.h"
#include "events/progress/level/BenchProgressEvent.h"
#include "events/progress/level/BenchTableProgressEvent.h"
#include "game/base/Currency.h"
#include "game/money/CurrencyFlights.h"
#include "hud/bubbles/BubbleLayerController.h"

COMPONENT(ProgressEventBenchProductionBubble)

void ProgressEventBenchProductionBubble::Show(BenchTableProgressEvent& table) {
  auto* bubble = BubbleLayerController::Make<ProgressEventBenchProductionBubble>();
  if (!bubble) return;
  bubble->table = &table;
  Touchable::Of(*bubble->goldButton).comesInTurn = true;
  bubble->Follow(table.Owner(), 40, table.Station().plan.bubble * ModelLibrary::Get().Scale());
  bubble->OnFrame();
}

ProgressEventBenchProductionBubble* ProgressEventBenchProductionBubble::Of(
    const BenchTableProgressEvent& table) {
  std::vector<ProgressEventBenchProductionBubble*> bubbles;
  BubbleLayerController::Get()->Owner().CollectBelow(bubbles);
  auto found = std::ranges::find(bubbles, &table, [](auto* bubble) { return bubble->table.Get(); });
  return found == bubbles.end() ? nullptr : *found;
}

bool ProgressEventBenchProductionBubble::HasProductionToReceive() const {
  return table && table->HasProductionToReceive();
}

void ProgressEventBenchProductionBubble::OnFrame() {
  if (!table) return;
  bool isReady = HasProductionToReceive();
  buttonView->SetActive(isReady);
  clockView->SetActive(!isReady);
  clock->fill = table->Progress();
  clock->tint = table->Station().IsAutomatedWithManager() ? automatedColor : nonAutomatedColor;
  if (isReady) goldCountText->SetText(Currency(CurrencyType::Soft, table->ProductionValue()).ToString());
  if (auto* pointers = PointerController::Get())
    isReady ? pointers->RegisterTracker(*this) : pointers->UnregisterTracker(*this);
}

double ProgressEventBenchProductionBubble::Weight() const { return table->Station().Revenue(); }
std::string ProgressEventBenchProductionBubble::Icon() const { return table->Station().GetSpritePath(); }
Vector3 ProgressEventBenchProductionBubble::MovingClickPoint() const { return table->top; }

void ProgressEventBenchProductionBubble::OnCycleButtonClick() {
  if (!HasProductionToReceive()) return;
  table->ClickStartCycle();
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Soft, table->ProductionValue(),
                                                     CentreOf(*goldButton));
}
