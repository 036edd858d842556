#include "events/progress/bubbles/ProgressEventStacksBubble.h"

#include "events/progress/level/BenchProgressEvent.h"
#include "events/progress/level/BenchTableProgressEvent.h"
#include "game/base/Currency.h"
#include "hud/bubbles/BubbleLayerController.h"

COMPONENT(ProgressEventStacksBubble)

void ProgressEventStacksBubble::Show(BenchTableProgressEvent& table) {
  auto* bubble =
      table.Station().plan.goods ? BubbleLayerController::Make<ProgressEventStacksBubble>() : nullptr;
  if (!bubble) return;
  bubble->table = &table;
  ElementOf(*bubble).isTouchable = false;  // fingers reach what lies behind
  bubble->Follow(table.Owner(), 0, *table.Station().plan.goods * ModelLibrary::Get().Scale());
  bubble->OnFrame();
}

void ProgressEventStacksBubble::OnFrame() {
  if (!table) return;
  ElementOf(*this).alpha = table->IsReady() ? 1 : 0;
  if (table->IsReady()) count->SetText(Currency(CurrencyType::Soft, table->Goods().price).ToString());
}
