#include "game/restaurants/UpgradeStorage.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/base/TableTexts.h"

UpgradeStorage& UpgradeStorage::Get() { return Run::Get<UpgradeStorage>(); }

void UpgradeData::OnDeSerealized() {
  if (price != 0 || price_str.empty()) return;
  price_str = Replace(price_str, ",", ".");
  auto parsed = Utility::FromCurrency(price_str);
  if (!parsed) Log::Error("Wrong price_str in UpgradeData with id: {}", id);
  price = parsed.value_or(0);
}

UpgradeData UpgradeData::Clone() const {
  UpgradeData copy = *this;
  copy.id = 0;
  copy.spawnerIndex = 0;
  return copy;
}

const std::map<UpgradeType, std::string> UpgradeStorage::UpgradeIcons{
    {UpgradeType::AddTable, "UpgradesIcons/ic_bonus_plus.png"},
    {UpgradeType::PrepareTimeReduction, "UpgradesIcons/ic_bonus_timer2.png"},
    {UpgradeType::BenchRevenuePower, "UpgradesIcons/ic_bonus_sale.png"},
    {UpgradeType::RevenuePower, "UpgradesIcons/ic_bonus_coin.png"},
};
