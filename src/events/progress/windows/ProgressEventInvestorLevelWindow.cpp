#include "events/progress/windows/ProgressEventInvestorLevelWindow.h"

#include "engine/ui/Templates.h"
#include "game/events/progress/ProgressEventInvestorController.h"
#include "game/money/CurrencyStorage.h"
#include "game/texts/Localization.h"

COMPONENT(ProgressEventInvestorLevelItemView)
COMPONENT(ProgressEventInvestorLevelWindow)

void ProgressEventInvestorLevelItemView::Configure(const ProgressEventInvestorLevelConfig& level) {
  constexpr int kLevel = 2;
  levelText->SetText(Utility::Translate(kLevel, {std::to_string(level.level)}));
  countText->SetText(std::to_string(level.tokenCount));
  tokenImage->SetSprite(CurrencyStorage::Get().GetSpriteByType(CurrencyType::EventToken));
}

void ProgressEventInvestorLevelItemView::UseColours(const ProgressEventInvestorLevelColorVo& colours) {
  backgroundImage->tint = colours.backgroundColor;
  for (auto& text : {levelText, countText}) text->colour = colours.textColor;
}

void ProgressEventInvestorLevelWindow::PreInit() {
  GameWindow::PreInit();
  auto& event = ProgressEventStorage::Get().GetPlayed();
  tokenName->SetText(Utility::Translate(event.tokenLocalizationId));
  auto& looks = SOStorages::Get()->progressEventInvestorViewStorage.GetById(event.investorId).levelVos;
  auto& levels = ProgressEventInvestorController::GetConfig().levels;
  for (size_t i = 0; i < levels.size(); ++i) {
    bool isReached = levels[i].level == ProgressEventInvestorController::GetRecord().Level();
    auto* row = Templates::Get().Create<ProgressEventInvestorLevelItemView>(
        isReached ? selectedItemViewPrefab : itemViewPrefab, *collectionContainer);
    if (!row) return;
    row->Configure(levels[i]);
    if (!isReached && i < looks.size()) row->UseColours(looks[i]);
  }
}
