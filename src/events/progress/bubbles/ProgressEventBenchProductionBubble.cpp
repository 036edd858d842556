#include "events/progress/bubbles/ProgressEventBenchProductionBubble.h"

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
  bubble->Follow(table.Owner(), 40, table.Station().plan.bubble * ModelLibrary::Get().Scale());
  bubble->OnFrame();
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
}

void ProgressEventBenchProductionBubble::OnCycleButtonClick() {
  if (!HasProductionToReceive()) return;
  table->ClickStartCycle();
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Soft, table->ProductionValue(),
                                                     CentreOf(*goldButton));
}
