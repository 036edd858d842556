#include "shop/moneybox/MoneyBoxOfferWindows.h"

#include "app/InfoController.h"
#include "engine/base/Lists.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Templates.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/TokenUserStorage.h"
#include "game/shop/MoneyBoxUserStorage.h"
#include "game/shop/ShopSlotDataStorage.h"

COMPONENT(MoneyBoxOfferWindow)
COMPONENT(MoneyBoxLevelsOfferWindow)

static MoneyBoxUserData& Record() { return MoneyBoxUserStorage::Get().GetCurrentData(); }

void AMoneyBoxOfferWindow::PreInit() {
  BaseWindow::PreInit();
  Record().currentLevelReactive.Subscribe(this, [this](int) { OnLevelChanged(); });
}

void AMoneyBoxOfferWindow::OnLevelChanged() {
  auto& boxes = MoneyBoxController::Get();
  auto* slot = ShopSlotDataStorage::Get().GetObjectByID(boxes.GetCurrentLevelConfig().slotId);
  currCount->SetText(std::to_string(boxes.PayableCount()));
  bool isOnSale = slot && boxes.CanBePurchased();
  buyButtonPanel->SetActive(isOnSale);
  if (isOnSale) buyButton->Init(*slot);
}

void AMoneyBoxOfferWindow::OnBuyClick() {
  MoneyBoxController::Get().StartPurchase(
      [window = Ref(this), gems = MoneyBoxController::Get().PayableCount()] {
        if (!window) return;
        CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Hard, gems,
                                                           CentreOf(*window->iconRectTransform));
        window->OnPurchaseComplete();
      });
}

void MoneyBoxLevelsOfferWindow::PreInit() {
  GameWindow::PreInit();
  InitRewardsBlock();
}

void MoneyBoxLevelsOfferWindow::OnLevelChanged() {
  GameWindow::OnLevelChanged();
  auto& boxes = MoneyBoxController::Get();
  bool isFull = boxes.StateOf(boxes.Tokens().count) == MoneyBoxState::Complete;
  maxBubble->SetActive(isFull);
  hardBubble->SetActive(!isFull);
  auto* next = boxes.TryGetNextLevelConfig();
  nextLevelBlock->SetActive(next);
  if (next) nextLevelRewardText->SetText(std::to_string(next->maximumTokenCount));
}

void MoneyBoxLevelsOfferWindow::InitRewardsBlock() {
  auto rewards = MoneyBoxController::Get().GetNotClaimedRewards();
  rewardsBlock->SetActive(!rewards.empty());
  bottomCrystals->SetActive(rewards.empty());
  for (auto& info : rewards) {
    if (auto* view = Templates::Get().Create<MoneyBoxRewardView>(rewardView, *rewardsContainer))
      ShowReward(info, *view);
  }
}

// A tap takes a present whose level is reached, and tells of any other.
void MoneyBoxLevelsOfferWindow::ShowReward(const MoneyBoxRewardInfo& info, MoneyBoxRewardView& view) {
  int level = info.level;
  auto reward = info.rewards->GetSingleReward();
  view.InitLevelText(level);
  view.Init(reward);
  view.SetLockState(Record().currentLevel < level);
  view.ShowOpenAnimation();
  Record().currentLevelReactive.SubscribeToChanges(&view, [&view, level](int reached) {
    if (reached != level) return;
    view.SetLockState(false);
    view.ShowUnlockAnimation();
  });
  view.SetOnClickAction([&view, level, reward] {
    if (Record().currentLevel < level || Contains(Record().claimedLevels, level))
      return InfoController::Show(reward.get());
    MoneyBoxController::Get().Reward(level);
    view.SetClaimed();
    view.ShowClaimedAnimation();
  });
}
