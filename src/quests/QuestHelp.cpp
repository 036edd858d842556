#include "quests/QuestHelp.h"

#include "events/progress/level/ProgressEventChestStageView.h"
#include "events/progress/level/ProgressEventManager.h"
#include "events/progress/windows/ManagersButton.h"
#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/level/LevelHelper.h"
#include "game/player/Tutorial.h"
#include "hud/HUDView.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/ClickManager.h"
#include "level/SpawnedBox.h"
#include "level/benches/Bench.h"
#include "level/benches/BenchTable.h"
#include "level/people/WorkerSpawner.h"
#include "quests/Quest.h"
#include "shop/window/ShopWindow.h"
#include "upgrades/UpgradeWindow.h"
#include "visitors/InvestorWindow.h"
#include "visitors/StaffWindow.h"

using enum QuestType;

static void ShowBench(Bench& bench, bool opensBubble) {
  auto& bubbles = *BubbleLayerController::Get();
  ClickManager::Get()->TryMoveCameraToObject(bench.tables.front()->top);
  bubbles.HideBenchUpgradeBubble();
  if (opensBubble) bubbles.SetUpgradeBubbleBench(bench);
}

// Null: all are at the top.
static Bench* CheapestUpgrade() {
  Bench* cheapest = nullptr;
  for (auto& bench : Manager::Get()->benches) {
    if (bench->Lvl() >= LevelHelper::Get().GetMaxBenchLevel()) continue;
    if (!cheapest || bench->GetUpgradePriceWithBonuses() < cheapest->GetUpgradePriceWithBonuses()) {
      cheapest = &*bench;
    }
  }
  return cheapest;
}

static void LeadToBench(const Quest& quest) {
  auto* bench = quest.Data().index < 0 ? CheapestUpgrade() : quest.GetBench();
  bool isOnlyToOpen = quest.Data().type == InstallBench && bench && bench->isOpened();
  if (bench) ShowBench(*bench, !isOnlyToOpen);
}

static void ShowUpgrades() { UpgradeWindow::ShowAsync(WindowPriority::FromClick).Forget(); }

// Some may already wait in their crate.
static void LeadToStaff() {
  for (auto& spawner : Manager::Get()->workerSpawners) {
    auto* box = spawner->GetSpawnBox();
    if (!box) continue;
    TutorialArrows::Get().HopOver(box->Owner());
    return void(ClickManager::Get()->TryMoveCameraToObject(box->Owner()));
  }
  ShowUpgrades();
}

static void ShowTreasure() {
  if (auto* level = ProgressEventManager::Get())
    ClickManager::Get()->TryMoveCameraToObject(level->stages->ScrollFinalPoint());
}

static void LeadToManager(int id) {
  if (id > 0 && MainProgressEventManagerController::GetManagerLevel(id) > 0)
    ProgressEventManagerWindow::ShowAsync(id, false, WindowPriority::FromClick).Forget();
}

static bool IsShown(const Ref<Element>& button) { return button && button->IsActiveInTree(); }

void QuestHelp::LeadTo(const Quest& quest) {
  if (!Manager::Get()) return;
  switch (quest.Data().type) {
    case UpgradeBench:
    case InstallBench:
    case UpgradeBenchToLevel:
      return LeadToBench(quest);
    case HireWorkers:
      return LeadToStaff();
    case UpgradeAnyUpgrades:
      return ShowUpgrades();
    case HireAdWorker:
      if (IsShown(HUDView::Get()->staffButton)) StaffWindow::ShowAsync(WindowPriority::FromClick).Forget();
      return;
    case GetMoneyFromInvestor:
      if (IsShown(HUDView::Get()->investorButton))
        InvestorWindow::ShowAsync(WindowPriority::FromClick).Forget();
      return;
    case GetEventTokens:
      return ShopWindow::Show(ShopWindow::EventTokenId());
    case UpgradeManager:
      if (auto* button = ManagersButton::Get()) button->OnClick();
      return;
    case MakeOffer:
      return ShowTreasure();
    case AutomateManager:
      return LeadToManager(quest.Data().index + 1);
    case ExecuteOrders:
    case SellGoodsOfBench:
    case TakeTips:
    case ExecuteCarOrders:
    case SpendEventTokens:
    case GetSoft:
      return;  // comes by itself
  }
}
