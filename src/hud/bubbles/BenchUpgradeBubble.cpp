#include "hud/bubbles/BenchUpgradeBubble.h"

#include <algorithm>

#include "app/HapticFeedbackController.h"
#include "engine/base/Numbers.h"
#include "engine/render/ModelLibrary.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Look.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventWindows.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/PlayerHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/rewards/KitElementSprite.h"
#include "game/season/IBattlePassTools.h"
#include "game/texts/Localization.h"
#include "hud/HUD.h"
#include "hud/bubbles/BenchGiftBubble.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/benches/Bench.h"
#include "level/benches/UpgradeManager.h"
#include "sound/SoundsManager.h"

COMPONENT(BenchUpgradeBubble)

static constexpr int AD_TEXT_LOCALE = 634, kLevelText = 2, kNextStarText = 9113;

void BenchUpgradeBubble::OnCreate() {
  SecondaryEventsScheduleController::Get().SubscribeToBoth(this, [this] {
    if (bench && IsOpen()) InitUI();
  });
}

void BenchUpgradeBubble::Init(Bench& shown, float desiredHeight) {
  bench = &shown;
  Follow(shown.Owner(), desiredHeight, shown.plan.bubble * ModelLibrary::Get().Scale());
  if (shown.CanUpgradeForAd()) shown.EnableShowingAds();
  InitUI();
  Owner().SetActive(true);
  animator->SetTrigger("Open");
  auto& element = ElementOf(*this);
  element.Rebuild();
  SetPosition();
  float screen = ScreenRoot::Get().Size().x;
  float right = element.ToCanvas(element.Size()).x + _widgetRect->Size().x;
  _widgetsController->Init(right <= screen, shown);
}

void BenchUpgradeBubble::Hide() {
  HideGiftBubble();
  tableBadge->SetActive(false);
  doublingBadge->SetActive(false);
  animator->SetTrigger(hideTrigger);
}

void BenchUpgradeBubble::OnShowAnimationStart() {
  isShowing = true;
  adButton->clickIsUnavailable = true;
}
void BenchUpgradeBubble::OnShowAnimationEnd() {
  isShowing = false;
  adButton->clickIsUnavailable = false;
}

// What it says

void BenchUpgradeBubble::InitUI() {
  HideGiftBubble();
  for (auto& name : benchNames) name->SetText(bench->Name());
  notOpenedState->SetActive(!bench->isOpened());
  openedState->SetActive(bench->isOpened());
  if (bench->isOpened()) {
    InitUpgradeButton();
    level->SetText(Utility::Translate(kLevelText, {std::to_string(bench->Lvl())}));
    time->SetText(NumberText(bench->PrepareOrder(), 1) + " " + Utility::localizedSeconds());
    InitRevenue();
    InitStars();
    InitNextStar();
    bonusBar->Show(*bench);
    InitAdButton();
  } else {
    benchIcon->SetSprite(bench->GetSpritePath());
    installButton->Init(CurrencyType::Soft, bench->InstallPrice());
  }
  UpdateButtonState();
}

static bool IsAtTop(const Bench& bench) { return bench.Lvl() >= LevelHelper::Get().GetMaxBenchLevel(); }

void BenchUpgradeBubble::InitUpgradeButton() {
  constexpr int kUpgrade = 9000, kPerfect = 9100;
  upgradeText->SetText(Utility::Translate(IsAtTop(*bench) ? kPerfect : kUpgrade));
  if (IsAtTop(*bench)) {
    upgradeButton->SetMaxState();
  } else {
    upgradeButton->Init(CurrencyType::Soft, bench->GetUpgradePriceWithBonuses());
  }
}

void BenchUpgradeBubble::UpdateButtonState() {
  if (!bench || IsAtTop(*bench)) return;
  auto& button = bench->isOpened() ? *upgradeButton : *installButton;
  bench->CanUpgrade() ? button.SetActiveState() : button.SetInactiveState(false);
}

void BenchUpgradeBubble::InitRevenue() {
  double now = std::floor(bench->DishRevenue()), next = std::floor(bench->NextDishRevenue());
  revenue->SetText(Currency(CurrencyType::Soft, now).ToString());
  nextRevenueGO->SetActive(!IsAtTop(*bench));
  nextRevenue->SetText("+" + Currency(CurrencyType::Soft, next - now).ToString());
  // What the pier's stations make goes to the treasure, too.
  crown->SetActive(EventScheduleController::Get().IsProgressEvent());
}

void BenchUpgradeBubble::InitNextStar() {
  int next = LevelHelper::Get().GetStarValuesForMyLevel(bench->Lvl()).second;
  nextStarGO->SetActive(next > 0);
  nextStar->SetText(Utility::Translate(kNextStarText, {std::to_string(next)}));
}

// Rows of five, each with its colour: the one that the bench is on its way through.
void BenchUpgradeBubble::InitStars() {
  auto& all = LevelHelper::Get().GetStarsLvls();
  int reached = bench->Lvl();
  bool isAtTop = IsAtTop(*bench);
  size_t row = 0, size = 0, first = 0;
  bool isOnTheWay = false;
  for (; !isOnTheWay && first + size < all.size(); ++row) {
    first += size;
    size = std::min(stars.size(), all.size() - first);
    int last = all[first + size - 1];
    isOnTheWay = reached < last || (isAtTop && reached == last);
  }
  bool isNewRowDue = !isOnTheWay && !isAtTop && size == stars.size();
  for (size_t i = 0; i < stars.size(); ++i) {
    stars[i]->Owner().SetActive(i < size);
    if (i < size) stars[i]->Init(!isNewRowDue && reached >= all[first + i], isOnTheWay ? int(row) : 1);
  }
}

// Advertisements

void BenchUpgradeBubble::InitAdButton() {
  bool isOffered = bench->AdRecord().CanShowAdButton && bench->LevelsForAd() > 0;
  if (isOffered && Utility::NeedUpdateDailyTimer(bench->AdRecord().CoolDownEndTime)) bench->ResetAdCoolDown();
  isOffered = isOffered && bench->CanUpgradeForAd();
  adButton->Owner().SetActive(isOffered);
  if (!isOffered) return;
  adButton->Init(this, [this, paid = bench] { UpgradeBenchForAd(paid); },
                 {.placement = "ad_for_bench_upgrade",
                  .endTime = bench->AdRecord().CoolDownEndTime,
                  .currentWatchCount = bench->AdRecord().CountWatched,
                  .maxWatchCount = SettingsStorage::Get().GetBenchAdMaxCount()});
  adButtonCountGO->SetActive(*PlayerHelper::Get().GetMyMoney(CurrencyType::AdTicket) == 0);
  auto text = Utility::Translate(AD_TEXT_LOCALE, {std::to_string(bench->LevelsForAd())});
  adButtonText->SetText(text);
  adButtonTextSkip->SetText(text);
}

// It was paid for, so it is done even if the bubble has gone meanwhile, or stands over another bench.
void BenchUpgradeBubble::UpgradeBenchForAd(Ref<Bench> paid) {
  if (!paid) return;
  int before = paid->Lvl();
  paid->UpgradeForAd();
  if (IsActive() && IsOpen() && bench == paid) Celebrate(before);
  RewardLevels(*paid, before);
  if (IsAlive()) InitUI();
}

// What its buttons do

void BenchUpgradeBubble::OnInstallButtonClick() {
  if (isShowing) return;
  bench->Install();
  if (!bench->isOpened()) return;
  BubbleLayerController::Get()->HideBenchUpgradeBubble();
  SoundsManager::Get().PlayOneShotUI(AudioClips::REPEATBUTTON_CLICK);
}

// A finger may stay on the button while the bubble closes.
bool BenchUpgradeBubble::IsOpen() const { return BubbleLayerController::Get()->OpenBench() == bench.Get(); }

void BenchUpgradeBubble::OnUpgradeButtonClick() {
  if (isShowing || !IsOpen() || IsAtTop(*bench)) return;
  int before = bench->Lvl();
  bench->Upgrade();
  if (bench->Lvl() == before) return;
  if (IsOpen()) animator->SetTrigger("Tap");
  Celebrate(before);
  RewardLevels(*bench, before);
  InitUI();
}

void BenchUpgradeBubble::Celebrate(int from) {
  _upgradeEffect->Play();
  auto& rules = LevelHelper::Get();
  for (int reached = from + 1; reached <= bench->Lvl(); ++reached) {
    if (rules.NeedAddTable(reached)) ShowBadge(*tableBadge, hidingTableBadge);
    if (!rules.NeedUpgradeRevenueX2(reached)) continue;
    HapticFeedbackController::Vibrate(VibrateStyle::Medium, false);
    ShowBadge(*doublingBadge, hidingDoublingBadge);
  }
  if (!IsAtTop(*bench)) return;
  _perfectEffect->Play();
  SoundsManager::Get().PlayOneShotUI(AudioClips::TASK_COMPLETE);
}

// Taps that follow one another keep a badge up.
void BenchUpgradeBubble::ShowBadge(Element& badge, RoutineHandle& hiding) {
  hiding.Stop();
  bool isUp = badge.IsActive() && Animator::Of(badge).StateName() != "off";
  badge.SetActive(true);
  if (!isUp) Animator::Of(badge).SetTrigger("on");
  hiding = StartRoutine(HideBadgeLater(&badge));
}

Routine<> BenchUpgradeBubble::HideBadgeLater(Ref<Element> badge) {
  co_await Seconds(1.2);
  Animator::Of(*badge).SetTrigger("off");
  co_await Seconds(0.2);
  badge->SetActive(false);
}

// Prizes. Gems were given by the bench itself.

void BenchUpgradeBubble::RewardLevels(const Bench& raised, int from) {
  Vector2 middle = ScreenRoot::Get().Size() * .5f;
  for (int reached = from + 1; reached <= raised.Lvl(); ++reached) {
    auto rewards = LevelHelper::Get().GetAllAvailableRewardsForBenchLevel(reached);
    for (size_t i = 0; i < rewards.size(); ++i)
      Reward(rewards[i], IsAlive() ? bonusBar->GetIconPosition(rewards.size() == 2 ? i : 0) : middle);
    FlyBenchReward(raised, reached, rewards.empty());
  }
}

void BenchUpgradeBubble::Reward(const BenchUpgradeReward& reward, Vector2 from) {
  switch (reward.type) {
    case BenchUpgradeBonusType::Hard: {
      bool isStory = EventScheduleController::Get().IsStoryMod();
      CurrencyFlights::Get().CreateCurrencyTakeAnimation(
          isStory ? CurrencyType::EventToken : CurrencyType::Hard, reward.count, from);
      break;
    }
    case BenchUpgradeBonusType::ExtraReward:
      IBattlePassTools::Get().AddPoints(reward.count, "TableUpgrade");
      HUD::Get()->LetPassPointsFly(from, reward.count, reward.sprite);
      break;
    case BenchUpgradeBonusType::SecondaryEventToken:
      SecondaryEventWindows::Get().LetTokensFly(SecondaryEventController::AddTokens(reward.count), from);
      break;
  }
}

void BenchUpgradeBubble::FlyBenchReward(const Bench& raised, int benchLevel, bool isAlone) {
  constexpr float kBeside = 220;  // what the level itself brings
  auto* reward = LevelHelper::GetBenchLevelReward(raised.Data(), benchLevel);
  if (!reward || !IsAlive()) return;
  auto from = bonusBar->GetIconPosition(0);
  if (!isAlone) from.x += kBeside;
  if (reward->rewardType == KitElementType::Hard)
    CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Hard, reward->count, from);
  if (reward->rewardType == KitElementType::EventToken)
    CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::EventToken, reward->count, from);
  if (reward->rewardType == KitElementType::ProgressEventCard)
    HUD::Get()->LetFlyTo(TutorialUnlockButtonType::Managers, from, reward->count,
                         Utility::GetKitElementSprite(*reward));
}

BenchGiftBubble* BenchUpgradeBubble::GetGiftBubble() {
  HideGiftBubble();
  auto* bubble = Templates::Get().Create<BenchGiftBubble>("BenchGiftBubble", *Owner().Parent());
  _giftBubble = bubble;
  return bubble;
}

void BenchUpgradeBubble::HideGiftBubble() {
  if (_giftBubble) _giftBubble->Hide();
  _giftBubble = {};
}

// Its place: the triangle goes on pointing at the bench where the screen's edge holds the bubble back.

void BenchUpgradeBubble::SetPosition() {
  BaseBubble::SetPosition();
  if (Owner().IsBeingDestroyed()) return;
  auto& element = ElementOf(*this);
  static const float kEdge = Look::Get().Number("space", "screenEdge");
  float most = ScreenRoot::Get().Size().x - element.Size().x - kEdge;
  float x = std::clamp(element.Place().x, kEdge, std::max(kEdge, most));
  float held = x - element.Place().x;
  element.PutAt({x, element.Place().y});
  float reach = triangle->ParentElement()->Size().x / 2;
  triangle->SetPosition({std::clamp(-held, -reach, reach), 0, 0});
}
