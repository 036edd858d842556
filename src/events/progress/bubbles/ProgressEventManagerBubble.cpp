#include "events/progress/bubbles/ProgressEventManagerBubble.h"

#include "events/progress/level/BenchProgressEvent.h"
#include "events/progress/level/ProgressEventManagerView.h"
#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/restaurants/LevelHelper.h"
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
  MyElement().alpha = isCovered ? 0 : 1;
  MyElement().isTouchable = !isCovered;
  bool isLearning =
      Managers::GetManagerLevel(row.id) > row.automatedLevel || Managers::IsLocalManagerAutomated(row.id);
  iconImage->SetSprite(isLearning ? upgradeSprite : autoSprite);
  backgroundImage->tint = CanPay() ? availableColor : notAvailableColor;
}

bool ProgressEventManagerBubble::CanPay() const {
  int id = manager->Id();
  if (!Managers::IsAutomationOffered(id)) return Managers::CanUpgradeManager(id);
  return LevelHelper::Get().CanPay(ProgressEventManagerStorage::Get().GetById(id).automationCost);
}

void ProgressEventManagerBubble::OnClick() {
  ProgressEventManagerWindow::ShowAsync(manager->Id(), false, WindowPriority::FromClick).Forget();
}
