#include "shop/slots/ShopSlotKinds.h"

#include <fmt/format.h>

#include "app/InfoController.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Templates.h"
#include "equipment/rewards/KitElementFlight.h"
#include "game/base/ServerTime.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/texts/Localization.h"
#include "shop/MoneyBoxController.h"

COMPONENT(ShopSlotKitItem)
COMPONENT(BigKitSlotWithOneImage)
COMPONENT(ShopSlotFreeWithTimer)
COMPONENT(ShopSlotMoneyBox)

using enum KitElementType;

// Kits with cards

ShopSlotItem::ColourIds ShopSlotKitItem::ColoursOfKind() const {
  auto* kit = Kit();
  return kit ? ColourIds{kit->textColorId, kit->backColorId, kit->cageColorId} : ColourIds{};
}

void ShopSlotKitItem::ShowContent() {
  ShopSlotItem::ShowContent();
  auto* kit = Kit();
  size_t shown = kit ? std::min(kit->elements.size(), MAX_SLOTS_COUNT) : 0;
  for (size_t i = 0; i < shown; ++i) ShowCard(i, kit->elements[i]);
  for (size_t i = shown; i < _currentSlots.size(); ++i) _currentSlots[i]->Owner().SetActive(false);
}

void ShopSlotKitItem::ShowCard(size_t index, const ShopKitElement& element) {
  if (index == _currentSlots.size())
    _currentSlots.push_back(index == 0 ? slotPrefab : Templates::Get().Copy(*slotPrefab, *slotsContainer));
  auto& card = *_currentSlots[index];
  card.Owner().SetActive(true);
  if (element.rewardType != Clothes && element.rewardType != ProgressEventCard)
    card.InitBackground(background->tint, innerBackground->tint);
  card.Init(Rewards::ConvertShopKitElementToRewardData(element));
  card.SetOnSlotClick([element] { InfoController::Show(element); });
}

void ShopSlotKitItem::OnRewardAction() {
  auto* kit = Kit();
  if (!kit) return;
  for (size_t i = 0; i < std::min(_currentSlots.size(), kit->elements.size()); ++i) {
    auto& element = kit->elements[i];
    bool flies = element.rewardType == Hard || element.rewardType == EventToken ||
                 element.rewardType == ProgressEventCard;
    if (flies) LetKitElementFly(element, CentreOf(ElementOf(*_currentSlots[i])));
  }
}

// Kits with one picture

std::string BigKitSlotWithOneImage::TitleText() const {
  constexpr int kSecondsPerDay = 86400;
  auto* bonus = FindInKit(AdditionalMultiplierBonus);
  if (!bonus) return ShopSlotItem::TitleText();
  return Utility::Translate(_slotData->title, {std::to_string(bonus->count / kSecondsPerDay)});
}

void BigKitSlotWithOneImage::ShowContent() {
  ShopSlotItem::ShowContent();
  bool isAnimated = _slotData->isAnimated && !_slotData->spinePath.empty();
  animatedParts->Owner().SetActive(isAnimated);
  if (isAnimated) animatedParts->Show(_slotData->spinePath);
  icon->Owner().SetActive(!isAnimated);

  bool hasText = _slotData->buttonColorId > 0 && _slotData->buttonLocalizationId > 0;
  buttonTextGO->Owner().SetActive(hasText);
  buyButton->Owner().SetActive(!hasText);
  if (hasText) buttonText->SetText(Utility::Translate(_slotData->buttonLocalizationId));
}

// Free things

void ShopSlotFreeWithTimer::ShowContent() {
  ShopSlotItem::ShowContent();
  count->SetText(fmt::format("x{}", _slotData->rewardCount));
}

void ShopSlotFreeWithTimer::Tick() {
  if (!Utility::IsSetTimeDiffServer()) return;
  int64_t left = int64_t(Record().lastBuyTime) + _slotData->restartTime - Utility::GetUnixTime();
  buyButton->Owner().SetActive(left < 0);
  timerGO->SetActive(left >= 0);
  timer->SetText(Utility::GetLocalizeTime(int(std::max<int64_t>(0, left))));
}

// The money box

void ShopSlotMoneyBox::ShowContent() {
  ShopSlotItem::ShowContent();
  auto& box = MoneyBoxController::Get();
  if (moneyBoxContainer->Children().empty()) {
    Templates::Get().Create(box.GetShopWindowWidgetPath(), *moneyBoxContainer);
  }
  if (!box.CanBePurchased()) buyButton->SetInactiveState(false);
}

void ShopSlotMoneyBox::OpenMoneyBox() {
  MoneyBoxController::Get().ShowWindow(true, WindowPriority::FromClick);
}
