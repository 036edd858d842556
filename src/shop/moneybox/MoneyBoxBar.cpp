#include "shop/moneybox/MoneyBoxBar.h"

#include <algorithm>

#include "game/money/TokenUserStorage.h"
#include "game/shop/MoneyBoxUserStorage.h"
#include "game/texts/Localization.h"
#include "shop/MoneyBoxController.h"

COMPONENT(MoneyBoxBar)

static constexpr int kFullLast = 454;  // promises no next level

void MoneyBoxBar::OnCreate() {
  auto& tokens = MoneyBoxController::Get().Tokens();
  tokens.SetTokenVisibleCount();
  tokens.countVisibleReactive.SubscribeToChanges(this, [this](int) { Refresh(); });
  MoneyBoxUserStorage::Get().GetCurrentData().currentLevelReactive.Subscribe(this,
                                                                             [this](int) { Refresh(); });
}

void MoneyBoxBar::Refresh() {
  auto& boxes = MoneyBoxController::Get();
  auto& box = boxes.GetCurrentLevelConfig();
  int count = std::min<int>(boxes.Tokens().countVisibleReactive, box.maximumTokenCount);
  auto most = float(box.maximumTokenCount);
  if (currentCount) currentCount->SetText(std::to_string(count));
  fillImage->fill = float(count) / most;
  separatorRectTransform->ChangeLayout().at.x = float(box.minimalTokenCount) / most;
  if (minCount) minCount->SetText(std::to_string(box.minimalTokenCount));
  if (maxCount) maxCount->SetText(std::to_string(box.maximumTokenCount));
  auto state = boxes.StateOf(count);
  int full = boxes.IsCurrentLevelMax() ? kFullLast : completeState;
  currentStateLocale->SetText(Utility::Translate(state == MoneyBoxState::Complete ? full
                                                 : state == MoneyBoxState::Enough ? enoughState
                                                                                  : notEnoughState));
}
