#include "events/progress/bubbles/ProgressEventInvestorBubble.h"

#include "events/progress/level/ProgressEventInvestorView.h"
#include "game/base/ServerTime.h"
#include "game/events/progress/ProgressEventInvestorController.h"
#include "game/money/CurrencyStorage.h"
#include "game/texts/Localization.h"
#include "hud/bubbles/BubbleLayerController.h"

COMPONENT(ProgressEventInvestorBubble)

namespace Investor = ProgressEventInvestorController;

void ProgressEventInvestorBubble::Show(ProgressEventInvestorView& view) {
  auto* bubble = BubbleLayerController::Make<ProgressEventInvestorBubble>();
  if (!bubble) return;
  bubble->investor = &view;
  bubble->Follow(view.Head(), 0);
  bubble->tokenImage->SetSprite(CurrencyStorage::Get().GetSpriteByType(CurrencyType::EventToken));
  bubble->OnFrame();
}

void ProgressEventInvestorBubble::OnFrame() {
  if (!investor) return Owner().Destroy();
  bool isReady = Investor::IsRewardAvailable();
  tokenCountText->Owner().SetActive(isReady);
  tokenImage->Owner().Parent()->SetActive(isReady);
  timerImage->Owner().SetActive(!isReady);
  timeText->Owner().SetActive(!isReady);
  auto& record = Investor::GetRecord();
  if (isReady) {
    int tokens = Investor::GetConfig().GetLevel(record.Level()).tokenCount;
    tokenCountText->SetText(std::to_string(tokens));
  } else {
    timeText->SetText(Utility::GetLocalizeTime(record.RewardAvailableTime() - Utility::GetUnixTime()));
  }
}

void ProgressEventInvestorBubble::OnClick() { investor->OnInvestorClicked(); }
