#include "tutorial/steps/BenchStep.h"

#include "hud/bubbles/BenchIconBubble.h"
#include "hud/bubbles/BenchUpgradeBubble.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/ClickManager.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/benches/BenchTable.h"

Bench* BenchStep::FirstBench(bool isOpened) {
  if (!Manager::Get()) return nullptr;
  for (auto& bench : Manager::Get()->benches) {
    if (bench->isOpened() == isOpened) return bench.Get();
  }
  return nullptr;
}

bool BenchStep::CanRaise(Bench* bench) { return bench && bench->CanUpgrade() && IsUndisturbed(); }

bool BenchStep::IsBubbleOpen() {
  auto* bubbles = BubbleLayerController::Get();
  return bubbles && bubbles->BenchBubbleIsActive();
}

Routine<> BenchStep::RaiseLevel(Ref<Bench> bench) {
  int level = bench->Lvl();
  while (bench->Lvl() == level) {
    co_await ClickButton(bench);
    auto& bubble = Need(Need(BubbleLayerController::Get()).CreateBenchBubble(*bench));
    auto& button = level ? *bubble.upgradeButton : *bubble.installButton;
    co_await FocusOnRectTransform(&ElementOf(button),
                                  [&] { return !bench || bench->Lvl() > level || !IsBubbleOpen(); });
  }
}

Routine<> BenchStep::ClickButton(Ref<Bench> bench) {
  if (Need(BubbleLayerController::Get()).OpenBench() == bench.Get()) co_return;  // he was faster
  ClickManager::Get()->TryMoveCameraToObject(bench->tables.front()->top);
  co_await FocusOnRectTransform(&ElementOf(Need(BenchIconBubble::Of(*bench))), IsBubbleOpen);
}

Routine<> BenchStep::OpenBox(Ref<Bench> bench) {
  auto* box = bench->GetSpawnBox();
  if (box) co_await PointAt(box->Owner());
}
