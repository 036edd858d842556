#include "equipment/rewards/WithheldMoney.h"

#include "engine/base/Run.h"
#include "game/money/CurrencyFlights.h"
#include "game/prizes/ShopKitStorage.h"
#include "hud/CurrencyTakeAnimation.h"

WithheldMoney::~WithheldMoney() {
  if (Run::IsOn()) Release();
}

void WithheldMoney::Add(const std::vector<RewardRef>& rewards) {
  for (auto& reward : rewards) {
    if (auto* money = dynamic_cast<CurrencyReward*>(reward.get())) Add(money->type, money->count);
  }
}

void WithheldMoney::Add(CurrencyType type, double count) {
  amounts[type] += count;
  CurrencyTakeAnimation::Withhold(type, count);
}

void WithheldMoney::Add(const ShopKitElement& element) {
  if (element.rewardType == KitElementType::Hard) Add(CurrencyType::Hard, element.count);
  if (element.rewardType == KitElementType::EventToken) Add(CurrencyType::EventToken, element.count);
  if (element.rewardType == KitElementType::AdTicket) Add(CurrencyType::AdTicket, element.count);
}

void WithheldMoney::Release() {
  for (auto [type, count] : std::exchange(amounts, {})) CurrencyTakeAnimation::RemoveWithhold(type, count);
}

void WithheldMoney::FlyToHud(Vector2 from) {
  for (auto [type, count] : amounts) CurrencyFlights::Get().CreateCurrencyTakeAnimation(type, count, from);
  Release();
}
