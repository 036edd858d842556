#include "shop/moneybox/MoneyBoxPig.h"

#include "game/money/TokenUserStorage.h"
#include "game/shop/MoneyBoxUserStorage.h"
#include "game/texts/Localization.h"

COMPONENT(MoneyBoxPig)

void MoneyBoxPig::OnCreate() {
  auto& tokens = MoneyBoxController::Get().Tokens();
  state = MoneyBoxController::Get().StateOf(tokens.count);
  tokens.countVisibleReactive.SubscribeToChanges(this, [this](int count) { FollowCount(count); });
  MoneyBoxUserStorage::Get().GetCurrentData().currentLevelReactive.Subscribe(this,
                                                                             [this](int) { BeginLevel(); });
}

void MoneyBoxPig::Idle() {
  static constexpr const char* kIdle[] = {"idle_state1", "idle_state2", "idle_state3"};
  piggy->SetTrigger(kIdle[int(state)]);
}

void MoneyBoxPig::FollowCount(int count) {
  auto last = std::exchange(state, MoneyBoxController::Get().StateOf(count));
  if (state < last) return Idle();
  if (state > last) piggy->SetTrigger(state == MoneyBoxState::Complete ? "state2-3" : "state1-2");
}

void MoneyBoxPig::BeginLevel() {
  constexpr int kLevel = 1566;
  auto& boxes = MoneyBoxController::Get();
  int level = MoneyBoxUserStorage::Get().GetCurrentData().currentLevel;
  currentLevelText->SetText(boxes.IsCurrentLevelMax() ? "MAX"
                                                      : Utility::Translate(kLevel, {std::to_string(level)}));
  state = boxes.StateOf(boxes.Tokens().count);
  Idle();
}
