#include "events/progress/windows/ProgressEventInvestorWindow.h"

#include <fmt/format.h>

#include "engine/ui/CentreOf.h"
#include "events/progress/windows/ProgressEventInvestorLevelWindow.h"
#include "game/events/progress/ProgressEventInvestorController.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/CurrencyStorage.h"
#include "game/texts/Localization.h"

COMPONENT(ProgressEventInvestorWindow)

namespace Investor = ProgressEventInvestorController;

void ProgressEventInvestorWindow::PreInit() {
  GameWindow::PreInit();
  tittleText->SetText(Utility::Translate(ProgressEventStorage::Get().GetPlayed().tokenLocalizationId));
  tokenImage->SetSprite(CurrencyStorage::Get().GetSpriteByType(CurrencyType::EventToken));
  byAdButton->Init(this, [this] { OnByAdClick(); });
  Investor::GetRecord().OnSomethingChanged.Subscribe(this, [this] { ShowLevel(); });
  ShowLevel();
}

void ProgressEventInvestorWindow::ShowLevel() {
  constexpr int kLevel = 1566;
  auto& record = Investor::GetRecord();
  auto& level = Investor::GetConfig().GetLevel(record.Level());
  bool isAtMax = Investor::GetConfig().IsMaxLevel(record.Level());
  levelText->SetText(Utility::Translate(kLevel, {std::to_string(record.Level())}));
  rewardCountText->SetText(std::to_string(level.tokenCount));
  hardPriceText->SetText(std::to_string(level.hardPrice));
  maxText->Owner().SetActive(isAtMax);
  currentProgressText->Owner().SetActive(!isAtMax);
  currentProgressText->SetText(fmt::format("{}/{}", record.CurrentProgress(), level.rewardForUpgradeCount));
  fillImage->fill = isAtMax ? 1 : float(record.CurrentProgress()) / float(level.rewardForUpgradeCount);
}

void ProgressEventInvestorWindow::OnByHardClick() {
  grantedTokens = Investor::TryGetRewardByHard();
  if (grantedTokens > 0) Hide();
}

void ProgressEventInvestorWindow::OnByAdClick() {
  grantedTokens = Investor::TryGetRewardByAd();
  if (IsAlive()) Hide();
}

void ProgressEventInvestorWindow::OnInfoClick() {
  ProgressEventInvestorLevelWindow::ShowAsync(WindowPriority::FromClick).Forget();
}

void ProgressEventInvestorWindow::Hide() {
  if (IsHiding()) return;
  if (grantedTokens > 0)
    CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::EventToken, grantedTokens,
                                                       CentreOf(ElementOf(*tokenImage)));
  GameWindow::Hide();
}
