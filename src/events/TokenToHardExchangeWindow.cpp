#include "events/TokenToHardExchangeWindow.h"

#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/ui/CentreOf.h"
#include "game/events/EventScheduleController.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/StatHelper.h"
#include "game/rewards/SOStorages.h"
#include "hud/HUD.h"

COMPONENT(TokenToHardExchangeWindow)

static constexpr auto kHard = CurrencyType::Hard;

double TokenToHardExchangeWindow::HardFor(const Currency& eventTokens) {
  auto* event = ProgressEventStorage::Get().GetById(EventScheduleController::Get().EventId());
  return event && event->tokenToHardCoef > 0 ? std::ceil(eventTokens.count / event->tokenToHardCoef) : 0;
}

Task<> TokenToHardExchangeWindow::ShowAsync(Currency eventTokens, WindowPriority priority) {
  if (IsOpenOrLoading()) co_return;
  double hard = HardFor(eventTokens);
  auto& balances = PlayerHelper::Get();
  balances.AddMoney(kHard, hard, "tokenToHard");
  balances.WithholdMoney(kHard, hard);
  StatHelper::SendGetHardStat("MineCompensation", hard);
  auto* window = co_await Open(priority, [&](auto& window) {
    window._eventTokensCount = eventTokens;
    window._reservedHardCount = hard;
  });
  if (!window) balances.RemoveWithhold(kHard, hard);
}

void TokenToHardExchangeWindow::PreInit() {
  GameWindow::PreInit();
  auto& views = SOStorages::Get()->rewardViewStorage;
  tokenImage->SetSprite(views.GetCurrencyVo(CurrencyType::EventToken, EEventType::Progress).IconSprite);
  tokenCountText->SetText(_eventTokensCount.ToString());
  hardCountText->SetText(NumberText(_reservedHardCount, 0));
}

void TokenToHardExchangeWindow::Hide() {
  if (IsHiding()) return;
  auto land = [hard = _reservedHardCount] {
    PlayerHelper::Get().RemoveWithhold(kHard, hard);
    EventResults::Get().TryOpenSecondResultWindow();
  };
  HUD::Get()->CreateCurrencyTakeAnimation(CentreOf(*hardImage), _reservedHardCount, kHard, land, false);
  GameWindow::Hide();
}
