#include "tutorial/UpgradeSoftTutorial.h"

#include "engine/input/Touchable.h"
#include "engine/tasks/Loop.h"
#include "game/level/LevelHelper.h"
#include "hud/HUDView.h"
#include "level/benches/UpgradeManager.h"
#include "map/NextLevelButton.h"
#include "storage/DBHelper.h"
#include "upgrades/UpgradeGifts.h"

COMPONENT(UpgradeSoftTutorial)

void UpgradeSoftTutorial::OnCreate() {
  _upgradeRow->PriceButton().GetButton().clicked.Subscribe(this, [this] { UpgradeClicked(); });
}

void UpgradeSoftTutorial::Show() {
  constexpr double kPause = 4;  // after a purchase
  auto& left = UpgradeManager::Get().GetNotOpenedUpgrades();
  if (left.empty() || Time::Now() - _lastBuyTime <= kPause) return Hide();
  if (left.front() == _currentUpgradeData) return;
  _currentUpgradeData = left.front();
  _upgradeRow->Init(*_currentUpgradeData);
  if (!LevelHelper::Get().CanPay(_upgradeRow->Price())) return Hide();
  constexpr float kRoom = 226;
  HUDView::Get()->LiftAboveDock(kRoom);
  _canvasGroup->alpha = 0;
  Owner().SetActive(true);
  StartRoutine(WaitShow());
  // It takes the place of the quest, whose button the player may be tapping.
  Touchable::Of(_upgradeRow->PriceButton().Owner()).Rest();
}

Routine<> UpgradeSoftTutorial::WaitShow() {
  co_await Seconds(0.1);
  _canvasGroup->alpha = 1;
  Animator::Of(Owner()).SetTrigger("Show");
}

void UpgradeSoftTutorial::Hide() {
  _currentUpgradeData = nullptr;
  Owner().SetActive(false);
  HUDView::Get()->LiftAboveDock(0);
}

void UpgradeSoftTutorial::UpgradeClicked() {
  double price = _upgradeRow->Price();
  if (!_currentUpgradeData || !LevelHelper::Get().CanPay(price)) return;
  DBHelper::AllOrNothing([&] {
    LevelHelper::Get().SpendMoney(price);
    UpgradeManager::Get().Upgrade(*_currentUpgradeData);
    UpgradeGifts::Give(_upgradeRow->ButtonPlace());
  });
  _lastBuyTime = Time::Now();
  if (auto* button = NextLevelButton::Get()) button->StartWait();
  Hide();
}
