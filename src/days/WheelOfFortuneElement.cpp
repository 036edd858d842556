#include "days/WheelOfFortuneElement.h"

#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "game/chests/ChestStorage.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/money/CurrencyStorage.h"
#include "game/rewards/SOStorages.h"
#include "game/texts/Localization.h"

COMPONENT(WheelOfFortuneElement)

using enum WheelOfFortuneRewardType;

static SpriteRef GetIconSprite(const WheelOfFortuneElementData& data) {
  auto& views = SOStorages::Get()->rewardViewStorage;
  auto* chest = data.rewardType == Chest ? ChestStorage::Get().GetObjectByID(data.rewardId, true) : nullptr;
  if (data.rewardType == Hard) return views.GetCurrencyVo(CurrencyType::Hard).IconSprite;
  if (data.rewardType == EventToken) return views.GetCurrencyVo(CurrencyType::EventToken).IconSprite;
  if (data.rewardType == AdTicket && data.icon.empty())
    return CurrencyStorage::Get().GetSpriteByType(CurrencyType::AdTicket);
  return Content::Get().Load<Sprite>(chest ? chest->icon : data.icon);
}

void WheelOfFortuneElement::Init(const WheelOfFortuneElementData& data, float sectorAngle) {
  for (auto& slice : {_sliceLeft, _sliceRight}) {
    slice->fill = sectorAngle / 720;
    slice->tint = data.Color();
  }
  _sliceLeft->Owner().SetTurn(Quaternion::About({0, 0, 1}, -sectorAngle / 2));
  _line->SetTurn(Quaternion::About({0, 0, 1}, sectorAngle / 2));
  _icon->SetSprite(GetIconSprite(data));
  bool isTime = data.rewardType == SkipTime;
  _bonus->SetText(isTime ? Utility::GetLocalizeTime(data.rewardCount) : fmt::format("+{}", data.rewardCount));
  _bonus->colour = data.TextColor();
}

void WheelOfFortuneElement::SetActive(bool isActive) {
  if (_activeCircle->IsActive() == isActive) return;
  _activeCircle->SetActive(isActive);
  _inactiveCircle->SetActive(!isActive);
  if (isActive) Animator::Of(*_activeCircle).SetTrigger("Open");
}
