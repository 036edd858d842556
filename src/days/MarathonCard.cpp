#include "days/MarathonCard.h"

#include "app/InfoController.h"
#include "engine/content/Content.h"
#include "engine/ui/CentreOf.h"
#include "equipment/rewards/KitElementFlight.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyFlights.h"
#include "game/rewards/KitElementSprite.h"
#include "game/texts/Localization.h"

COMPONENT(MarathonCard)
COMPONENT(MarathonLastDayCard)

using enum KitElementType;

namespace {

constexpr Colour kClear{0, 0, 0, 0};

SpriteRef PictureOf(const ShopKitElement& reward) {
  bool hasOwn = !reward.icon.empty() && reward.rewardType != Chest;
  return hasOwn ? Content::Get().Load<Sprite>(reward.icon) : Utility::GetKitElementSprite(reward);
}

std::string CountOf(const ShopKitElement& reward) {
  switch (reward.rewardType) {
    case SkipTime:
    case AdBoostTime:
    case AdditionalMultiplierBonus:
      return Utility::GetLocalizeTime(reward.count);
    case Hard:
    case EventToken:
    case AdTicket:
      return reward.count > 1 ? std::to_string(reward.count) : "";
    default:
      return std::to_string(reward.count);
  }
}

}  // namespace

void MarathonCard::Init(const MarathonData& day) {
  constexpr int kDay = 1210;
  _data = &day;
  dayNom->SetText(Utility::Translate(kDay, {std::to_string(day.dayNom % 7 + 1)}));
  InitRewards(day.Rewards());
  InitColors(MarathonController::StateOf(day));
}

void MarathonCard::InitRewards(const std::vector<ShopKitElement>& rewards) {
  if (rewards.empty()) return;
  rewardIcon->SetSprite(PictureOf(rewards.front()));
  rewardCount->SetText(CountOf(rewards.front()));
}

void MarathonCard::InitColors(MarathonDayState state) {
  using enum MarathonDayState;
  pin->SetActive(state == CanBeTaken);
  adPin->SetActive(state == CanBeDoubled);
  for (auto& mark : doneGO) mark->SetActive(state == Done);
  switch (state) {
    case CanBeTaken:
      return Paint(ticketStubTodayColor, ticketTodayColor, countTodayColor);
    case CanBeDoubled:
      return Paint(ticketStubX2Color, ticketX2Color, countX2Color);
    case Done:
      return Paint(ticketStubDefaultColor, kClear, countRecievedColor);
    case Later:
      return Paint(ticketStubDefaultColor, ticketDefaultColor, countNextTimeColor);
  }
}

// A day that is done has no paper any more.
void MarathonCard::Paint(Colour stub, Colour ticket, Colour count) {
  ticketStubImage->tint = stub;
  ticketImage->tint = ticket;
  back->tint = ticket == kClear ? kClear : Colour();
  if (rewardCount) rewardCount->colour = count;
}

void MarathonCard::ShowGift(const MarathonGift& gift) {
  animator->SetTrigger("splash");
  for (size_t i = 0; i < gift.rewards.size(); ++i) {
    LetKitElementFly(gift.rewards[i], PlaceOf(i));
    if (gift.rewards[i].rewardType == SkipTime && gift.money > 0)
      CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Soft, gift.money, PlaceOf(i));
  }
}

Vector2 MarathonCard::PlaceOf(size_t) const { return CentreOf(ElementOf(*rewardIcon)); }

void MarathonCard::ShowInfo(size_t reward) const {
  if (_data && reward < _data->Rewards().size()) InfoController::Show(_data->Rewards()[reward]);
}

void MarathonLastDayCard::InitRewards(const std::vector<ShopKitElement>& rewards) {
  for (size_t i = 0; i < slots.size(); ++i) {
    auto& slot = *slots[i];
    slot.Owner().SetActive(i < rewards.size());
    if (i >= rewards.size()) continue;
    slot.Init(rewards[i]);
    if (rewards[i].rewardType == SkipTime)
      slot.ShowMoney(LevelHelper::Get().GetMoneyForTime(rewards[i].count));
    slot.OnClick.EndSubscriptions();
    slot.OnClick.Subscribe(this, [this, i] { ShowInfo(i); });
  }
}

void MarathonLastDayCard::InitColors(MarathonDayState state) {
  using enum MarathonDayState;
  MarathonCard::InitColors(state);
  // The gifts stay bright where only the second take is missing, even if there is none that day.
  if (state == Done && MarathonController::CurrentDayAdRewardNotGotten()) state = CanBeDoubled;
  plus->tint = state == Done ? plusReceivedColor : plusDefaultColor;
  auto paint = [this](Colour cage, Colour back, Colour count) {
    for (auto& slot : slots) slot->Tint(cage, back, count);
  };
  switch (state) {
    case CanBeTaken:
      return paint(cageTodayNotReceivedColor, backTodayNotReceivedColor, countTodayColor);
    case CanBeDoubled:
      return paint(cageReceivedColor, backReceivedColor, countX2Color);
    case Done:
      return paint(kClear, backReceivedAllColor, cageReceivedAllColor);
    case Later:
      return paint(cageNextTimeColor, backNextTimeColor, countNextTimeColor);
  }
}

Vector2 MarathonLastDayCard::PlaceOf(size_t reward) const {
  return CentreOf(ElementOf(*slots[std::min(reward, slots.size() - 1)]));
}
