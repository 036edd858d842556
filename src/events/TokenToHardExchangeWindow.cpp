#include "events/TokenToHardExchangeWindow.h"

#include "engine/base/Numbers.h"
#include "engine/ui/CentreOf.h"
#include "game/money/PlayerHelper.h"
#include "game/rewards/SOStorages.h"
#include "hud/HUD.h"

COMPONENT(TokenToHardExchangeWindow)

static constexpr auto kHard = CurrencyType::Hard;

Task<> TokenToHardExchangeWindow::ShowAsync(Currency eventTokens, double hard, std::function<void()> onLanded,
                                            WindowPriority priority) {
  auto& balances = PlayerHelper::Get();
  balances.WithholdMoney(kHard, hard);
  auto* window = co_await OpenAnother(priority, [&](auto& window) {
    window._eventTokensCount = eventTokens;
    window._reservedHardCount = hard;
    window.onLanded = onLanded;
  });
  if (window) co_return;
  balances.RemoveWithhold(kHard, hard);
  onLanded();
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
  auto land = [hard = _reservedHardCount, onLanded = onLanded] {
    PlayerHelper::Get().RemoveWithhold(kHard, hard);
    onLanded();
  };
  HUD::Get()->CreateCurrencyTakeAnimation(CentreOf(*hardImage), _reservedHardCount, kHard, land, false);
  GameWindow::Hide();
}
