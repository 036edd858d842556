#include "equipment/rewards/ShopKitSlotElement.h"

#include <fmt/format.h>

#include "engine/content/Content.h"
#include "game/base/Currency.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/rewards/KitElementSprite.h"
#include "game/texts/Localization.h"

COMPONENT(ShopKitSlotElement)

std::string ShopKitSlotElement::CountOf(const ShopKitElement& element) const {
  using enum KitElementType;
  switch (element.rewardType) {
    case Clothes:
      return Utility::Translate(327, {std::to_string(element.count)});
    case SkipTime:
    case AdBoostTime:
    case AdditionalMultiplierBonus:
      return Utility::GetLocalizeTime(element.count);
    default:
      bool isCounted = element.count > 1 || (element.rewardType == Chest && countsOneChest);
      return isCounted ? fmt::format("x{}", element.count) : "";
  }
}

void ShopKitSlotElement::Init(const ShopKitElement& element) {
  auto count = CountOf(element);
  lvlCountText->Owner().SetActive(!count.empty());
  lvlCountText->SetText(count);
  HideMoney();
  bool areClothes = element.rewardType == KitElementType::Clothes;
  leftCornerGO->SetActive(areClothes);
  rightCornerGO->SetActive(false);
  if (areClothes) return ShowClothes(element);
  // Beside "10m" the coin that stands for skipped time elsewhere would read as so many coins.
  bool isTime = element.rewardType == KitElementType::SkipTime && !element.icon.empty();
  icon->SetSprite(isTime ? Content::Get().Load<Sprite>(element.icon) : Utility::GetKitElementSprite(element));
}

void ShopKitSlotElement::ShowClothes(const ShopKitElement& element) {
  using namespace EquipmentHelper;
  auto outline = GetEquipmentOutlineColor(element.rewardGrade);
  back->tint = GetEquipmentBackgroundColor(element.rewardGrade);
  for (auto& edge : {cage, leftCorner, rightCorner}) edge->tint = outline;
  icon->SetSprite(GetEquipmentIcon(element.rewardId, element.rewardGrade));
  slotIndexImage->SetSprite(GetEquipmentSlotSprite(element.rewardId));
  int plus = GetPlusLvlByGrade(element.rewardGrade);
  rightCornerGO->SetActive(plus != -1);
  gradeText->SetText(fmt::format("+{}", plus));
}

void ShopKitSlotElement::ShowMoney(double money) {
  moneyGO->SetActive(true);
  moneyText->SetText(Currency(CurrencyType::Soft, money).ToString());
}
void ShopKitSlotElement::HideMoney() { moneyGO->SetActive(false); }

void ShopKitSlotElement::Tint(Colour ofCage, Colour ofBack, Colour ofCount) {
  cage->tint = ofCage;
  back->tint = ofBack;
  lvlCountText->colour = ofCount;
}
