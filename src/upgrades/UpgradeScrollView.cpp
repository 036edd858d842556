#include "upgrades/UpgradeScrollView.h"

#include "engine/input/Touchable.h"
#include "game/level/LevelHelper.h"

COMPONENT(UpgradeScrollView)

void UpgradeScrollView::SetUpgrades(std::vector<const UpgradeData*> newUpgrades) {
  upgrades = std::move(newUpgrades);
  ResetItems(int(upgrades.size()));
}

void UpgradeScrollView::UpdateViewsHolder(UpgradeViewHolder& holder) {
  auto& upgrade = *upgrades[size_t(holder.ItemIndex())];
  auto& row = *holder.View;
  row.Init(upgrade);
  holder.click = row.PriceButton().GetButton().clicked.Subscribe([this, &upgrade, &row] {
    if (LevelHelper::Get().CanPay(row.Price())) OnBuyClick.Raise(upgrade, row);
  });
}

void UpgradeScrollView::Remove(int upgradeId) {
  auto place = std::ranges::find(upgrades, upgradeId, &UpgradeData::id);
  if (place == upgrades.end()) return;
  int index = int(place - upgrades.begin());
  for (auto* holder : Visible()) {  // only now: before, a second tap was meant for what opened the window
    auto& row = *static_cast<UpgradeViewHolder*>(holder)->View;
    Touchable::Of(row.PriceButton().Owner()).comesInTurn = true;
  }
  FoldAway(index, [this, upgrade = *place] {
    std::erase(upgrades, upgrade);
    OnRemoved.Raise();
  });
}

void UpgradeScrollView::RecalculateAllUpgrades() {
  for (auto* holder : Visible()) {
    auto& row = *static_cast<UpgradeViewHolder*>(holder)->View;
    row.SetButtonState(LevelHelper::Get().CanPay(row.Price()));
  }
}
