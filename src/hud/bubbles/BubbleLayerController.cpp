#include "hud/bubbles/BubbleLayerController.h"

#include "game/money/CurrencyStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "hud/HUD.h"
#include "hud/HardPopupWindow.h"
#include "hud/bubbles/BenchIconBubble.h"
#include "hud/bubbles/BenchUpgradeBubble.h"
#include "hud/bubbles/ClientBubble.h"
#include "hud/bubbles/HardPopupTimerBubble.h"
#include "hud/bubbles/InvestorBubble.h"
#include "hud/bubbles/MoneyGetForPartOfOrderBubble.h"
#include "hud/bubbles/MultiClientBubble.h"
#include "hud/bubbles/PriceBubble.h"
#include "hud/bubbles/SleepBubble.h"
#include "hud/bubbles/WorkerEmploymentBubble.h"
#include "level/ClickManager.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/Order.h"
#include "level/benches/Bench.h"
#include "level/moving/CarCustomer.h"
#include "sound/SoundsManager.h"
#include "ui/WindowController.h"
#include "ui/loader/LoaderWindow.h"

COMPONENT(BubbleLayerController)

void BubbleLayerController::OnCreate() {
  auto& news = LevelNews::Get();
  news.benchClicked.Subscribe(this, [this](Bench& bench) { SetUpgradeBubbleBench(bench); });
  news.levelTouched.Subscribe(this, [this] { HideBenchUpgradeBubble(); });
  // The loader only passes, for example after the video that has raised the bench.
  WindowController::Get().OnWindowOpened.Subscribe(this, [this](BaseWindow& window) {
    if (&window != LoaderWindow::Get()) HideBenchUpgradeBubble();
  });
  news.dishSold.Subscribe(this, [this](const Order& dish) {
    auto coin = CurrencyStorage::Get().GetSpriteByType(CurrencyType::Soft);
    if (dish.dish) CreateMoneyGetBubble(dish.dish->WorldPosition(), std::move(coin), dish.price);
  });
  news.levelOpened.Subscribe(this, [](Manager& manager) {
    for (auto& bench : manager.benches) BenchIconBubble::Show(*bench);
  });
  news.customerOrdered.Subscribe(this, [](Customer& customer) {
    auto* car = dynamic_cast<CarCustomer*>(&customer);
    car ? MultiClientBubble::Show(*car) : ClientBubble::Show(customer);
  });
  news.dishCooked.Subscribe(this, [](const Order& dish) { PriceBubble::Show(dish); });
  news.tipsLaid.Subscribe(this, [](Tips& tips) { PriceBubble::Show(tips); });
  news.gemsFound.Subscribe(this, [](HardPopup& gems) { HardPopupTimerBubble::Show(gems); });
  news.gemsTouched.Subscribe(this, [] { HardPopupWindow::ShowAsync(WindowPriority::FromClick).Forget(); });
  news.workerAsleep.Subscribe(this, [](Worker& worker, bool sleeps) {
    if (sleeps) SleepBubble::Show(worker);
  });
  news.workerBusy.Subscribe(
      this, [](Worker& worker, float seconds) { WorkerEmploymentBubble::Show(worker, seconds); });
  news.investorWaits.Subscribe(this, [](Investor& investor, bool waits) {
    if (waits) InvestorBubble::Show(investor);
  });
  news.placeBusy.Subscribe(
      this, [](BenchTable& place, float seconds) { WorkerEmploymentBubble::Show(place, seconds); });
}

void BubbleLayerController::ClearBubbles() {
  HideBenchUpgradeBubble();
  Owner().DestroyChildren();
}

// The bubble of a bench

BenchUpgradeBubble* BubbleLayerController::SetUpgradeBubbleBench(Bench& bench) {
  SoundsManager::Get().PlayOneShotFX(AudioClips::BUTTON_CLICK);
  auto* bubble = CreateBenchBubble(bench);
  auto* camera = ClickManager::Get();
  if (bubble && camera) camera->TryMoveCameraByBubble(ElementOf(*bubble));
  return bubble;
}

BenchUpgradeBubble* BubbleLayerController::CreateBenchBubble(Bench& bench) {
  if (!benchUpgradeBubble) {
    benchUpgradeBubble =
        Templates::Get().Create<BenchUpgradeBubble>("BenchUpgradeBubble", *HUD::Get()->popupUpgradeLayer);
  }
  if (!benchUpgradeBubble) return nullptr;
  bool isProgressEvent = EventScheduleController::Get().IsProgressEvent();
  benchUpgradeBubble->Init(bench, isProgressEvent ? progressEventBubbleHeight : defaultBubbleHeight);
  if (openBench) openBench->SetChosen(false);
  openBench = &bench;
  bench.SetChosen(true);
  OnBenchUpgradeBubbleStateChanged.Raise(bench, true);
  return benchUpgradeBubble.Get();
}

void BubbleLayerController::HideBenchUpgradeBubble() {
  if (!openBench) return;
  auto& bench = *std::exchange(openBench, {});
  bench.SetChosen(false);
  if (benchUpgradeBubble) benchUpgradeBubble->Hide();
  OnBenchUpgradeBubbleStateChanged.Raise(bench, false);
}

// Money

void BubbleLayerController::CreateMoneyGetBubble(Vector3 position, SpriteRef icon, double count,
                                                 bool playSilent) {
  Ref<MoneyGetForPartOfOrderBubble> bubble;
  if (!_moneyGetBubbles.empty()) {
    bubble = _moneyGetBubbles.front();
    _moneyGetBubbles.pop_front();
  }
  if (!bubble) bubble = Make<MoneyGetForPartOfOrderBubble>();
  if (!bubble) return;
  bubble->Init(position, std::move(icon), count, playSilent);
  bubble->Owner().BringToFront();
}

void BubbleLayerController::ReturnMoneyGetBubble(MoneyGetForPartOfOrderBubble& bubble) {
  bubble.Owner().SetActive(false);
  _moneyGetBubbles.push_back(&bubble);
}
