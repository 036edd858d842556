#include "game/rewards/WithheldMoney.h"

#include "engine/base/Run.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/PlayerHelper.h"
#include "game/prizes/ShopKitStorage.h"

void WithheldMoney::Withhold(CurrencyType type, double count) {
  type == CurrencyType::Soft ? LevelHelper::Get().WithholdMoney(count)
                             : PlayerHelper::Get().WithholdMoney(type, count);
}
void WithheldMoney::Return(CurrencyType type, double count) {
  type == CurrencyType::Soft ? LevelHelper::Get().RemoveWithhold(count)
                             : PlayerHelper::Get().RemoveWithhold(type, count);
}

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
  Withhold(type, count);
}

void WithheldMoney::Add(const ShopKitElement& element) {
  if (element.rewardType == KitElementType::Hard) Add(CurrencyType::Hard, element.count);
  if (element.rewardType == KitElementType::EventToken) Add(CurrencyType::EventToken, element.count);
  if (element.rewardType == KitElementType::AdTicket) Add(CurrencyType::AdTicket, element.count);
}

void WithheldMoney::Release() {
  for (auto [type, count] : std::exchange(amounts, {})) Return(type, count);
}

void WithheldMoney::FlyToHud(Vector2 from) {
  for (auto [type, count] : amounts) CurrencyFlights::Get().CreateCurrencyTakeAnimation(type, count, from);
  Release();
}
