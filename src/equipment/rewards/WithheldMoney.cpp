#include "equipment/rewards/WithheldMoney.h"

#include "data/neighbours/Features.h"
#include "data/player/PlayerHelper.h"
#include "engine/base/Run.h"
#include "rules/LevelHelper.h"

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
  if (type == CurrencyType::Soft) {
    LevelHelper::Get().WithholdMoney(count);
  } else {
    PlayerHelper::Get().WithholdMoney(type, count);
  }
}

void WithheldMoney::Release() {
  for (auto [type, count] : std::exchange(amounts, {})) {
    if (type == CurrencyType::Soft) {
      LevelHelper::Get().RemoveWithhold(count);
    } else {
      PlayerHelper::Get().RemoveWithhold(type, count);
    }
  }
}

void WithheldMoney::FlyToHud(Vector2 from) {
  for (auto [type, count] : amounts) CurrencyFlights::Get().CreateCurrencyTakeAnimation(type, count, from);
  Release();
}
