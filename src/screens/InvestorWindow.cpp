#include "screens/InvestorWindow.h"

#include <fmt/format.h>

#include "engine/ui/CentreOf.h"
#include "equipment/chests/ChestWindow.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/conditions/FeaturesDisablingStorage.h"
#include "game/events/EventScheduleController.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventWindows.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/quests/QuestController.h"
#include "game/restaurants/LevelHelper.h"
#include "game/texts/Localization.h"
#include "level/visitors/InvestorSpawner.h"
#include "modules/content_management/LocalContentTools.h"

COMPONENT(InvestorWindow)

static constexpr const char* kPlacement = "investor";

Task<> InvestorWindow::ShowAsync(WindowPriority priority) {
  if (InvestorDataStorage::Get().GetInvestorData()) co_await Open(priority);
}

void InvestorWindow::PreInit() {
  GameWindow::PreInit();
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
  });
  ProgressEventStageController::AddProgress(_revenue);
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
  const int count = _investorData.rewardCount;
  auto give = [&](CurrencyType type) {
    PlayerHelper::Get().AddMoney(type, count, kPlacement);
    if (IsAlive()) {
      auto& icon = static_cast<Element&>(_rewardIcon->Owner());
      CurrencyFlights::Get().CreateCurrencyTakeAnimation(type, count, CentreOf(icon));
    }
  };
  switch (_investorData.rewardType) {
    case KitElementType::Chest:
      ChestHelper::AddChest(_investorData.rewardId, count, false);
      return ChestWindow::Show({.chest = ChestStorage::Get().GetObjectByID(_investorData.rewardId)});
    case KitElementType::Hard:
      give(CurrencyType::Hard);
      return StatHelper::SendGetHardStat(kPlacement, count);
    case KitElementType::EventToken:
      return give(CurrencyType::EventToken);
    default:
      return;
  }
}

void InvestorWindow::OnHide() {
  GameWindow::OnHide();
  if (auto* spawner = InvestorSpawner::Get()) spawner->WindowClosed(AdWatched);
}
