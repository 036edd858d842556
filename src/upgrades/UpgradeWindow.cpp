#include "upgrades/UpgradeWindow.h"

#include <cmath>

#include "engine/input/Touchable.h"
#include "engine/ui/ScreenRoot.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "level/benches/UpgradeManager.h"
#include "modules/content_management/LocalContentTools.h"
#include "storage/DBHelper.h"
#include "upgrades/UpgradeGifts.h"

COMPONENT(UpgradeWindow)

Task<> UpgradeWindow::ShowAsync(WindowPriority priority) { co_await Open(priority); }

void UpgradeWindow::PreInit() {
  GameWindow::PreInit();
  auto& level = LevelHelper::Get();
  auto& manager = UpgradeManager::Get();
  LocalContentTools::Get().SetSprite(this, level.GetCurrentLevel()->icon, *levelImg).Forget();
  moneyBox = UpgradeMoneyBoxWidget::ShowIn(*widgetContainer);
  scrollView->SetUpgrades(manager.GetNotOpenedUpgrades());
  scrollView->OnBuyClick.Subscribe(
      this, [this](const UpgradeData& upgrade, UpgradeRow& row) { OnBuyClick(upgrade, row); });
  scrollView->OnRemoved.Subscribe(this, [this] { ShowWhatIsLeft(); });
  hardUpgradeRow->PriceButton().GetButton().clicked.Subscribe(this, [this] { BuyUpgradeHard(); });
  adButton->Init(this, [this] { AdButtonClicked(); });
  level.OnCurrencyChanged.Subscribe(this, [this](const Currency&) { scrollView->RecalculateAllUpgrades(); });
  manager.OnUpgrade.Subscribe(this, [this](int id) { OnUpgrade(id); });
  ShowWhatIsLeft();
  SetHardUpgradeWindow();
}

void UpgradeWindow::Hide() {
  GameWindow::Hide();
  if (moneyBox) moneyBox->Hide();
}

void UpgradeWindow::ShowWhatIsLeft() {
  bool isEmpty = scrollView->Upgrades().empty();
  scrollView->Owner().SetActive(!isEmpty);
  completeGo->SetActive(isEmpty);
}

UpgradeRow* UpgradeWindow::FreeRow() const {
  auto* first = static_cast<UpgradeViewHolder*>(scrollView->FindVisible(0));
  return first && first->View->Price() == 0 ? first->View : nullptr;
}

Element& UpgradeWindow::GetCloseButtonContainer() const { return ElementOf(*closeButton); }

// A further tap can come while the row still folds up.
void UpgradeWindow::OnBuyClick(const UpgradeData& upgrade, const UpgradeRow& row) {
  if (UpgradeManager::Get().HasUpgrade(upgrade.id)) return;
  double price = row.Price();
  Vector2 from = row.ButtonPlace();
  DBHelper::AllOrNothing([&] {
    LevelHelper::Get().SpendMoney(price);
    UpgradeManager::Get().Upgrade(upgrade);
    GiveBonuses(from);
  });
}

void UpgradeWindow::GiveBonuses(Vector2 from) const {
  if (moneyBox) UpgradeGifts::FillMoneyBox(from, *widgetContainer);
  UpgradeGifts::Give(from);
}

void UpgradeWindow::OnUpgrade(int upgradeId) {
  scrollView->Remove(upgradeId);
  bool wasOffered = hardUpgradeWindow->IsActive();
  SetHardUpgradeWindow();
  // What is offered early takes the first row's place: whoever was buying there must see it first.
  constexpr double kUsual = 0.5, kUntilSeen = 1.5;  // seconds
  for (auto* button : {&hardUpgradeRow->PriceButton().Owner(), &adButton->Owner()})
    Touchable::Of(*button).Rest(wasOffered ? kUsual : kUntilSeen);
}

// Once offered it stays, also when the player could pay it by now.
void UpgradeWindow::SetHardUpgradeWindow() {
  auto& upgrades = UpgradeManager::Get();
  auto& left = upgrades.GetNotOpenedUpgrades();
  auto* first = left.empty() ? nullptr : left.front();
  bool isOffered = first && first == _currentHardUpgradeData;
  bool isTooDear = first && first->price > 0 && !upgrades.CanUpgradeSomething();
  bool isWanted = isOffered || isTooDear;
  hardUpgradeWindow->SetActive(isWanted && (FeaturesDisablingStorage::Get().UpgradesForAdIsEnabled()
                                                ? TryConfigureAdOrHardUpgrade(*first)
                                                : TryConfigureHardUpgrade(*first)));
}

// Its price follows from how long the player would have to wait.
bool UpgradeWindow::TryConfigureHardUpgrade(const UpgradeData& first) {
  constexpr double kLeastIncome = 100, kGemsPerSecond = 0.25;
  auto& settings = SettingsStorage::Get();
  double income = LevelHelper::Get().GetMoneyForTime(1);
  if (!PlayerHelper::Get().LvlReached(settings.GetHardUpgradeLevel()) || income < kLeastIncome) return false;
  _currentHardUpgradeData = &first;
  auto [least, most] = settings.GetMinMaxHardUpgradePrice();
  double price = std::ceil(first.price / income * kGemsPerSecond);
  if (price > most) return false;
  InitHardButton(std::max<double>(price, least));
  return true;
}

bool UpgradeWindow::TryConfigureAdOrHardUpgrade(const UpgradeData& first) {
  auto& settings = SettingsStorage::Get();
  if (!PlayerHelper::Get().LvlReached(settings.GetHardOrAdUpgradeLevel())) return false;
  _currentHardUpgradeData = &first;
  auto way = UpgradeManager::Get().GetUpgradeBuyType(first);
  bool isPaused = AdCooldownUserStorage::Get().GetTime(AdType::Upgrade) > Utility::GetUnixTime();
  if (way == UpgradeBuyType::OnlyForSoft || (way == UpgradeBuyType::SoftOrAd && isPaused)) return false;
  InitHardButton(settings.GetFixHardUpgradePrice());
  bool isForAd = way == UpgradeBuyType::SoftOrAd;
  hardUpgradeRow->PriceButton().Owner().SetActive(!isForAd);
  adButton->Owner().SetActive(isForAd);
  return true;
}

void UpgradeWindow::InitHardButton(double price) {
  hardPrice = price;
  hardUpgradeRow->Init(*_currentHardUpgradeData);
  auto& button = hardUpgradeRow->PriceButton();
  button.Init(CurrencyType::Hard, price);
  button.SetActiveState();
  button.Owner().SetActive(true);
  adButton->Owner().SetActive(false);
}

void UpgradeWindow::BuyUpgradeHard() {
  DBHelper::AllOrNothing([&] {
    if (!PlayerHelper::Get().TryBuy(CurrencyType::Hard, hardPrice)) return;
    auto& upgrade = *_currentHardUpgradeData;
    Vector2 from = hardUpgradeRow->ButtonPlace();
    StatHelper::SendBuyForHardStat("UpgradeForHard", upgrade.id, hardPrice);
    UpgradeManager::Get().Upgrade(upgrade);
    GiveBonuses(from);
  });
}

// The advertisement may have taken so long that the window is gone.
void UpgradeWindow::AdButtonClicked() {
  auto& left = UpgradeManager::Get().GetNotOpenedUpgrades();
  if (left.empty()) return;
  if (!PlayerUserStorage::Get().IsTicketsAvailable()) {
    AdCooldownUserStorage::Get().SetTime(
        AdType::Upgrade, Utility::GetUnixTime() + SettingsStorage::Get().GetAdUpgradeCooldown());
  }
  Vector2 from = IsAlive() ? hardUpgradeRow->ButtonPlace() : ScreenRoot::Get().Size() * .5f;
  DBHelper::AllOrNothing([&] {
    UpgradeManager::Get().Upgrade(*left.front());
    GiveBonuses(from);
  });
}
