#include "hud/CurrencyWidget.h"

#include "engine/base/Numbers.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/season/IBattlePassTools.h"
#include "game/shop/Shop.h"

COMPONENT(CurrencyWidget)

static constexpr double kBoostIsReadAfter = 0.3;  // seconds

void CurrencyWidget::Init() {
  icon->SetSprite(CurrencyStorage::Get().GetSpriteByType(_type));
  if (boost && showsBoost && !showingBoost.IsRunning()) showingBoost = StartRoutine(ShowBoost());
  if (!std::exchange(isFollowing, true)) FollowBalance();
}

void CurrencyWidget::FollowBalance() {
  auto& level = LevelHelper::Get();
  auto& player = PlayerHelper::Get();
  auto follow = [this](auto&... sources) { SubscribeToAll(this, [this] { UpdateCurrency(); }, sources...); };
  switch (_type) {
    case CurrencyType::Soft:
      return follow(level.MyCurrencyProperty(), level.MyCurrencyWithholdProperty());
    case CurrencyType::Hard:
      return follow(player.MyHardProperty(), player.MyHardWithholdProperty());
    case CurrencyType::EventToken:
      return follow(player.EventTokensProperty(), player.EventTokensWithholdProperty());
    case CurrencyType::AdTicket:
      return follow(player.TicketsProperty(), player.TicketsWithholdProperty());
    case CurrencyType::SkinToken:
      return follow(player.SkinTokensProperty());
    default:
      return;
  }
}

void CurrencyWidget::UpdateCurrency() {
  auto& level = LevelHelper::Get();
  auto& player = PlayerHelper::Get();
  bool isSoft = _type == CurrencyType::Soft;
  auto* balance = isSoft ? &level.MyCurrencyProperty().Get() : player.GetMyMoney(_type);
  auto* withheld = isSoft ? &level.MyCurrencyWithholdProperty().Get() : player.GetWithhold(_type);
  Currency shown = balance ? *balance : Currency(_type);
  if (withheld) shown = shown - *withheld;
  count->SetText(shown > 0 ? shown.ToString() : "0");
}

void CurrencyWidget::InitRewardCount(double rewardCount, CurrencyType type) {
  icon->SetSprite(CurrencyStorage::Get().GetSpriteByType(_type));
  count->SetText(Currency(type, rewardCount).ToString());
}

Vector2 CurrencyWidget::GetIconPosition() const {
  auto& element = ElementOf(*icon);
  return CentreOf(element);
}

Routine<> CurrencyWidget::ShowBoost() {
  for (;; co_await Seconds(kBoostIsReadAfter)) {
    double multiplier = BoostUserStorage::Get().GetTotalMultiplierBoost() - MultiplierWithhold();
    boost->Owner().SetActive(multiplier > 1);
    boost->SetText("x" + NumberText(multiplier, 2));
  }
}

void CurrencyWidget::Click() {
  if (_type == CurrencyType::SkinToken) {
    auto& battlePass = IBattlePassTools::Get();
    if (battlePass.IsAnyBattlePassActive()) battlePass.ShowBattlePassWindow(false).Forget();
    return;
  }
  CurrencyOffers::Get().ShowShop(_type);
}
