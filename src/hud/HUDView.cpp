#include "hud/HUDView.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Templates.h"
#include "game/restaurants/RunningLevel.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "hud/buttons/HudConditionButton.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "settings/SettingsWindow.h"
#include "sound/SoundsManager.h"

COMPONENT(HUDView)

static const char* TemplateOf(HUDViewType type) {
  switch (type) {
    case HUDViewType::FishingEvent:
      return "UILayerFishingEventVariant";
    case HUDViewType::AtelierEvent:
      return "UILayerAtelierEventVariant";
    case HUDViewType::MineEvent:
      return "UILayerMineEventVariant";
    case HUDViewType::Default:
      break;
  }
  return "UILayer";
}

Task<> HUDView::UpdateView() {
  auto* city = CityStorage::Get().GetCityDataByLevel(RunningLevel::Get().Id());
  if (!Get() || !city || city->hudViewType == Get()->myType) co_return;
  auto* name = TemplateOf(city->hudViewType);
  co_await Templates::Get().Prepare(name);
  auto& old = Get()->Owner();
  if (Templates::Get().Create<HUDView>(name, *old.Parent())) old.Destroy();
}

void HUDView::OnCreate() {
  BubbleLayerController::Get()->OnBenchUpgradeBubbleStateChanged.Subscribe(
      this, [this](Bench&, bool isOpen) { MakeRoom(isOpen); });
  auto& news = LevelNews::Get();
  news.benchInstalled.Subscribe(this, [this](Bench&) { UpdateProgress(false); });
  news.benchUpgraded.Subscribe(this, [this](Bench&) { UpdateProgress(false); });
}

void HUDView::OnFrame() {
  auto* coins = currencyWidgets->SoftWidget();
  if (boostRoom) boostRoom->SetActive(coins && coins->boost->Owner().IsActive());
}

void HUDView::LiftAboveDock(float height) {
  float higher = height - std::exchange(lifted, height);
  for (auto& element : {questBtnBackground, visitors}) {
    if (higher != 0 && element) element->ChangeLayout().shift.y -= higher;
  }
}

void HUDView::UpdateProgress(bool isInit) {
  if (!progress) return;
  progress->fill = LevelController::GetProgress();
  if (isInit) levelProgressAwards->SetAwards();
  levelProgressAwards->CheckAward(progress->fill);
}

void HUDView::MakeRoom(bool isWanted) {
  if (std::exchange(makesRoom, isWanted) == isWanted) return;
  Animator::Of(Owner()).SetTrigger(isWanted ? "BenchBubbleOpen" : "BenchBubbleClose");
}

void HUDView::InitHudView() {
  currencyWidgets->Init();
  UpdateProgress(true);
  std::vector<HudConditionButton*> waiting;
  Owner().CollectBelow(waiting);
  for (auto* button : waiting) button->CheckButtonLock();
}

void HUDView::OpenSettingsWindow() {
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  SettingsWindow::ShowAsync(WindowPriority::FromClick, false).Forget();
}
