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

Routine<> BenchStep::RaiseLevel(Ref<Bench> bench) {
  auto& bubbles = *BubbleLayerController::Get();
  int level = bench->Lvl();
  while (bench->Lvl() == level) {
    co_await ClickButton(bench);
    auto& bubble = *bubbles.CreateBenchBubble(*bench);
    auto& button = level ? *bubble.upgradeButton : *bubble.installButton;
    co_await FocusOnRectTransform(static_cast<Element*>(&button.Owner()), [&] {
      return !bench || bench->Lvl() > level || !bubbles.BenchBubbleIsActive();
    });
  }
}

Routine<> BenchStep::ClickButton(Ref<Bench> bench) {
  ClickManager::Get()->TryMoveCameraToObject(bench->tables.front()->top);
  co_await FocusOnRectTransform(&BenchIconBubble::Of(*bench)->MyElement(),
                                [] { return BubbleLayerController::Get()->BenchBubbleIsActive(); });
}

Routine<> BenchStep::OpenBox(Ref<Bench> bench) {
  auto* box = bench->GetSpawnBox();
  if (box) co_await PointAt(box->Owner());
}
