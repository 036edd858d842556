#include "upgrades/UpgradeRow.h"

#include <fmt/format.h>

#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Templates.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/level/LevelHelper.h"
#include "game/texts/Localization.h"
#include "hud/BonusRewardRow.h"
#include "modules/content_management/LocalContentTools.h"
#include "upgrades/UpgradeGifts.h"

COMPONENT(UpgradeRow)

static double ShownValue(const UpgradeData& data) {
  bool hires = data.upgradeType == UpgradeType::AddCook || data.upgradeType == UpgradeType::AddWaiter;
  return hires && data.value == 0 ? 1 : data.value;
}

void UpgradeRow::Init(const UpgradeData& data) {
  auto& content = LocalContentTools::Get();
  content.SetSprite(nullptr, data.icon, *icon).Forget();
  auto kind = UpgradeStorage::UpgradeIcons.find(data.upgradeType);
  bool hasKind = kind != UpgradeStorage::UpgradeIcons.end();
  if (upgradeIcon) upgradeIcon->Owner().SetActive(hasKind);
  if (upgradeIcon && hasKind) content.SetSprite(nullptr, kind->second, *upgradeIcon).Forget();
  title->SetText(Utility::Translate(data.title));
  description->SetText(Utility::Translate(data.description, {fmt::format("{}", ShownValue(data))}));
  price = EquipmentHelper::GetUpgradeDiscountedPrice(data.price);
  btn->Init(CurrencyType::Soft, price);
  SetButtonState(LevelHelper::Get().CanPay(price));
  InitBonusReward();
}

void UpgradeRow::SetButtonState(bool canPay) {
  if (canPay) {
    btn->SetActiveState();
  } else {
    btn->SetInactiveState(false);
  }
}

Vector2 UpgradeRow::ButtonPlace() const { return CentreOf(ElementOf(*btn)); }

void UpgradeRow::InitBonusReward() {
  bonusRewardContainer->DestroyChildren();
  auto gifts = UpgradeGifts::Now();
  bonusGO->SetActive(!gifts.empty());
  for (auto& gift : gifts) {
    if (auto* row = Templates::Get().Create<BonusRewardRow>(bonusRow, *bonusRewardContainer))
      row->Init(LocalContentTools::Get().GetSpriteSync(nullptr, gift.icon), fmt::format("+{}", gift.count));
  }
}

// Events and seasons begin and end while the row is looked at.
Routine<> UpgradeRow::FollowBonusReward() {
  for (auto shown = UpgradeGifts::Now();; co_await Seconds(1)) {
    auto now = UpgradeGifts::Now();
    if (now != shown) InitBonusReward();
    shown = std::move(now);
  }
}
