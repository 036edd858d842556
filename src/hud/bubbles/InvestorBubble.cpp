#include "hud/bubbles/InvestorBubble.h"

#include "engine/animation/Animator.h"
#include "engine/tasks/Loop.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/visitors/InvestorDataStorage.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/LevelNews.h"
#include "level/visitors/Investor.h"

COMPONENT(InvestorBubble)

void InvestorBubble::Show(Investor& investor) {
  auto* bubble = BubbleLayerController::Make<InvestorBubble>();
  if (!bubble) return;
  bubble->Follow(investor.Owner(), 250);
  LevelNews::Get().investorWaits.Subscribe(bubble, [bubble](Investor&, bool waits) {
    if (!waits) bubble->Owner().Destroy();
  });
  Animator::Of(bubble->Owner()).SetTrigger("Open");
}

void InvestorBubble::Click() { LevelNews::Get().investorTouched.Raise(); }

// The income grows, and events begin and end.
Routine<> InvestorBubble::Refresh() {
  for (;; co_await Seconds(0.5)) {
    SetRevenue();
    bool hasBonus = ShowBonus(), hasToken = ShowEventToken();
    _bonusHolder->SetActive(hasBonus || hasToken);
  }
}

void InvestorBubble::SetRevenue() {
  int time = InvestorDataStorage::Get().RewardTime();
  double money = LevelHelper::Get().GetMoneyForTime(time, EBenchRevenueConditionType::Auto);
  _softCount->SetText(Currency(CurrencyType::Soft, money).ToString());
}

// Comes with the last advertisement of a series.
bool InvestorBubble::ShowBonus() {
  auto* row = InvestorDataStorage::Get().GetInvestorData();
  bool isLast = row && PlayerUserStorage::Get().GetData().investorAdWatchCount + 1 >= row->maxAdWatchCount;
  _bonusGo->SetActive(isLast);
  if (!isLast) return false;
  _bonusCount->SetText(std::to_string(row->rewardCount));
  auto& currencies = CurrencyStorage::Get();
  if (row->rewardType == KitElementType::EventToken) {
    _bonusIcon->SetSprite(currencies.GetSpritePathByID(CurrencyType::EventToken));
  } else if (row->rewardType == KitElementType::Hard) {
    _bonusIcon->SetSprite(currencies.GetSpritePathByID(CurrencyType::Hard));
  } else if (row->rewardType == KitElementType::Chest) {
    _bonusIcon->SetSprite(row->rewardIcon);
  }
  return true;
}

bool InvestorBubble::ShowEventToken() {
  auto* row = SecondaryEventController::FindFillingEvent();
  secondaryEventTokenGo->SetActive(row);
  if (!row) return false;
  secondaryEventTokenIcon->SetSprite(row->secondaryEventTokenIcon);
  secondaryEventTokenCount->SetText(std::to_string(row->adTokenCount));
  return true;
}
