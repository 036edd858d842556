#include "visitors/InvestorWindow.h"

#include <fmt/format.h>

#include "engine/ui/CentreOf.h"
#include "equipment/chests/ChestWindow.h"
#include "equipment/rewards/KitElementFlight.h"
#include "game/base/StartsWith.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventWindows.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyFlights.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/QuestController.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/rewards/Prizes.h"
#include "game/texts/Localization.h"
#include "level/LevelNews.h"
#include "level/visitors/InvestorSpawner.h"
#include "modules/content_management/LocalContentTools.h"

COMPONENT(InvestorWindow)

static void Show() { InvestorWindow::ShowAsync(WindowPriority::FromClick).Forget(); }
STARTS_WITH(Game, LevelNews::Get().investorTouched.Subscribe(&Run::Get<Subscriber>(), Show))

Task<> InvestorWindow::ShowAsync(WindowPriority priority) {
  if (InvestorDataStorage::Get().GetInvestorData()) co_await Open(priority);
}

void InvestorWindow::PreInit() {
  GameWindow::PreInit();
  if (auto* spawner = InvestorSpawner::Get()) spawner->WindowOpened(*this);
  _investorData = *InvestorDataStorage::Get().GetInvestorData();
  ShowEventTokens();
  _revenue = LevelHelper::Get().GetMoneyForTime(_investorData.rewardTime, EBenchRevenueConditionType::Auto);
  _reward->SetText(Currency(CurrencyType::Soft, _revenue).ToString());

  const int watched = PlayerUserStorage::Get().GetData().investorAdWatchCount;
  const int needed = _investorData.maxAdWatchCount;
  _rewardProgress->fill = needed > 0 ? float(watched) / float(needed) : 0;
  _watchCount->SetText(fmt::format("{}/{}", watched, needed));
  _rewardIcon->SetSprite(LocalContentTools::Get().GetSpriteSync(this, _investorData.rewardIcon));
  const int count = _investorData.rewardCount;
  const bool isTime = _investorData.rewardType == KitElementType::SkipTime;
  _rewardCount->SetText("x" + (isTime ? Utility::GetLocalizeTime(count) : std::to_string(count)));
  _adButton->Init(this, [this] { AdReward(); });
}

void InvestorWindow::ShowEventTokens() {
  auto* shown = SecondaryEventController::FindFillingEvent();
  secondaryEventTokenBubbleGo->SetActive(shown);
  if (!shown) return;
  secondaryEventTokenCount->SetText(std::to_string(shown->adTokenCount));
  secondaryEventTokenIcon->SetSprite(
      LocalContentTools::Get().GetSpriteSync(this, shown->secondaryEventTokenIcon));
}

void InvestorWindow::AdReward() {
  AdWatched = true;
  int tokens = 0;
  DBHelper::AllOrNothing([&] {
    CountAdvertisement();
    tokens = SecondaryEventController::AddTokens(&SecondaryEventData::adTokenCount);
    LevelHelper::Get().AddMoney(_revenue);
    ProgressEventStageController::AddProgress(_revenue);
  });
  QuestController::Get().RegisterEvent(QuestType::GetMoneyFromInvestor);
  if (!IsAlive()) return;
  SecondaryEventWindows::Get().LetTokensFly(tokens, CentreOf(*secondaryEventTokenBubbleGo));
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Soft, _revenue, CentreOf(*_icon));
  ForceHide();
}

void InvestorWindow::CountAdvertisement() {
  auto& player = PlayerUserStorage::Get();
  const int count = player.GetData().investorAdWatchCount + 1;
  const bool isEnough = count >= _investorData.maxAdWatchCount;
  if (isEnough) GiveReward();
  player.SetInvestorAdWatchCount(isEnough ? 0 : count);
}

void InvestorWindow::GiveReward() {
  using enum KitElementType;
  const ShopKitElement present{.rewardType = _investorData.rewardType,
                               .count = _investorData.rewardCount,
                               .rewardId = _investorData.rewardId};
  Prizes::Grant(present, {.placement = "investor", .kinds = {Chest, Hard, EventToken}});
  if (present.rewardType == Chest) return ChestWindow::ShowPrize(present);
  if (IsAlive()) LetKitElementFly(present, CentreOf(ElementOf(*_rewardIcon)));
}

void InvestorWindow::OnHide() {
  GameWindow::OnHide();
  if (auto* spawner = InvestorSpawner::Get()) spawner->WindowClosed(AdWatched);
}
