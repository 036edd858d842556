#include "upgrades/UpgradeGifts.h"

#include "engine/ui/CentreOf.h"
#include "game/base/ServerTime.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventWindows.h"
#include "game/money/CurrencyStorage.h"
#include "game/money/TokenStorage.h"
#include "game/money/TokenUserStorage.h"
#include "game/season/IBattlePassTools.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "hud/HUD.h"
#include "modules/content_management/LocalContentTools.h"
#include "shop/MoneyBoxController.h"

static UpgradeGifts::Gift PassPoints() {
  auto& pass = IBattlePassTools::Get();
  UpgradeGifts::Gift points;
  if (pass.CanAddPoints() && pass.TryGetCurrentBattlePassTokenIcon(points.icon))
    points.count = pass.GetPointsCountForUpgrade();
  return points;
}

std::vector<UpgradeGifts::Gift> UpgradeGifts::Now() {
  std::vector<Gift> gifts;
  if (auto* event = SecondaryEventController::FindFillingEvent())
    gifts.push_back({event->secondaryEventTokenIcon, event->upgradeTokenCount});
  gifts.push_back(PassPoints());
  std::erase_if(gifts, [](auto& gift) { return gift.count == 0; });
  return gifts;
}

void UpgradeGifts::Give(Vector2 from) {
  int tokens = SecondaryEventController::AddTokens(&SecondaryEventData::upgradeTokenCount);
  SecondaryEventWindows::Get().LetTokensFly(tokens, from);
  auto points = PassPoints();
  if (points.count == 0) return;
  IBattlePassTools::Get().AddPoints(points.count, "Upgrade");
  auto icon = LocalContentTools::Get().GetSpriteSync(nullptr, points.icon);
  if (auto* hud = HUD::Get()) hud->LetPassPointsFly(from, points.count, icon);
}

void UpgradeGifts::FillMoneyBox(Vector2 from, const Element& box) {
  auto& config = MoneyBoxController::Get().GetCurrentLevelConfig();
  auto* token = TokenStorage::Get().GetObjectByID(config.tokenId);
  if (!token || token->tokenGiveAways.empty()) return;
  auto& slots = ShopSlotUserDataStorage::Get();
  auto& slot = *slots.GetDataOrCreateNew(config.slotId, true);
  if (slot.activatedTime == 0) {
    slot.activatedTime = Utility::GetUnixTime();
    slots.UpdateItem(slot);
  }
  int count = token->tokenGiveAways.front().count;
  auto land = [=, id = token->id] { TokenUserStorage::Get().AddTokenVisible(id, count); };
  auto gem = CurrencyStorage::Get().GetSpriteByType(CurrencyType::Hard);
  HUD::Get()->CreateCurrencyTakeAnimation(from, CentreOf(box), count, gem, land,
                                          {.size = .4f, .glowIndex = -1});
}
