#include "events/progress/bubbles/ProgressEventManagerBubble.h"

#include "events/progress/level/BenchProgressEvent.h"
#include "events/progress/level/ProgressEventManagerView.h"
#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "hud/bubbles/BubbleLayerController.h"

COMPONENT(ProgressEventManagerBubble)

namespace Managers = MainProgressEventManagerController;

void ProgressEventManagerBubble::Show(ProgressEventManagerView& view) {
  auto* bubble = BubbleLayerController::Make<ProgressEventManagerBubble>();
  if (!bubble) return;
  bubble->manager = &view;
  bubble->Follow(view.Head(), 44);
  bubble->OnFrame();
}

void ProgressEventManagerBubble::OnFrame() {
  if (!manager) return Owner().Destroy();
  auto& row = ProgressEventManagerStorage::Get().GetById(manager->Id());
  if (Managers::GetManagerLevel(row.id) >= row.maxLevel) return Owner().Destroy();
  bool isCovered = manager->Station() && BubbleLayerController::Get()->OpenBench() == manager->Station();
  ElementOf(*this).alpha = isCovered ? 0 : 1;
  ElementOf(*this).isTouchable = !isCovered;
  bool isLearning =
      Managers::GetManagerLevel(row.id) > row.automatedLevel || Managers::IsLocalManagerAutomated(row.id);
  iconImage->SetSprite(isLearning ? upgradeSprite : autoSprite);
  bool canPay = Managers::AffordableStep(row.id) != Managers::Step::None;
  backgroundImage->tint = canPay ? availableColor : notAvailableColor;
}

void ProgressEventManagerBubble::OnClick() {
  ProgressEventManagerWindow::ShowAsync(manager->Id(), false, WindowPriority::FromClick).Forget();
}
