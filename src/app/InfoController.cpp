#include "app/InfoController.h"

#include "app/InformationWindows.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/progress/ProgressEventWindows.h"
#include "game/prizes/Rewards.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/rewards/SOStorages.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/texts/Localization.h"
#include "ui/messages/InfoWindow.h"

namespace {

// Rows of the info table.
enum InfoId { kBooster, kHard, kEventToken, kRevenue, kSkipTime, kAdTicket, kSoft, kSkinToken };

void ShowInfo(const InfoWindowArguments& info) {
  InfoWindow::ShowAsync(info, WindowPriority::FromClick).Forget();
}
const RewardViewStorage& Views() { return SOStorages::Get()->rewardViewStorage; }
SpriteRef IconOf(CurrencyType type) { return Views().GetCurrencyVo(type).IconSprite; }

void ShowEventToken() {
  InfoWindowArguments info{.infoId = kEventToken, .iconOverrideSprite = IconOf(CurrencyType::EventToken)};
  Views().GetTokenNameAndDescription(info.nameOverride, info.descriptionOverride);
  ShowInfo(info);
}

// The icon is given by its path or as a sprite.
void ShowRevenue(InfoWindowArguments icon, std::string factor, int seconds) {
  icon.infoId = kRevenue;
  icon.text1 = std::move(factor);
  icon.text2 = Utility::GetLocalizeTime(seconds);
  ShowInfo(icon);
}
void ShowSkipTime(InfoWindowArguments icon, int seconds) {
  icon.infoId = kSkipTime;
  icon.text1 = Utility::GetLocalizeTime(seconds);
  ShowInfo(icon);
}

void ShowEquipment(int id, int grade) {
  EquipmentUserDataElement element;
  element.id = id;
  element.lvl = 1;
  element.grade = grade;
  ClothesInformation::Get().ShowEquipment(element);
}

void ShowKit(int kitId) {
  auto* kit = ShopKitStorage::Get().GetObjectByID(kitId);
  if (!kit || kit->elements.size() != 1 || kit->elements[0].rewardType != KitElementType::SkipTime) return;
  ShowInfo({.infoId = kSoft, .iconOverrideSprite = IconOf(CurrencyType::Soft)});
}

void ShowCurrency(CurrencyType type) {
  switch (type) {
    case CurrencyType::Hard:
      return ShowInfo({.infoId = kHard});
    case CurrencyType::EventToken:
      return ShowEventToken();
    case CurrencyType::SkinToken:
      return ShowInfo({.infoId = kSkinToken, .iconOverrideSprite = IconOf(type)});
    case CurrencyType::AdTicket:
      return ShowInfo({.infoId = kAdTicket});
    default:
      return;
  }
}

void ShowBooster(EBoosterType type) {
  InfoWindowArguments icon{.iconOverrideSprite = Views().GetBoosterIcon(type)};
  switch (type) {
    case EBoosterType::X2:
      return ShowRevenue(icon, "X2", BoostUserStorage::X2Seconds);
    case EBoosterType::X5:
      return ShowRevenue(icon, "X5", BoostUserStorage::X5Seconds);
    case EBoosterType::SkipTime:
      return ShowSkipTime(icon, BoostUserStorage::SkipTimeSeconds);
    default:
      icon.infoId = kBooster;
      return ShowInfo(icon);
  }
}

}  // namespace

void InfoController::Show(const ShopSlotData& shopSlot) {
  switch (shopSlot.rewardType) {
    case SlotRewardType::Chest:
      return ChestInformation::Get().ShowChestPreview(shopSlot.rewardId, false, &shopSlot);
    case SlotRewardType::FreeChest:
      return ChestInformation::Get().ShowChestPreview(shopSlot.rewardId, true, &shopSlot);
    case SlotRewardType::Hard:
      return ShowInfo({.infoId = kHard, .iconOverrideSprite = IconOf(CurrencyType::Hard)});
    case SlotRewardType::Kit:
      return ShowKit(shopSlot.rewardId);
    case SlotRewardType::EventToken:
      return ShowEventToken();
    case SlotRewardType::AdTicket:
      return ShowInfo({.infoId = kAdTicket});
    default:
      return;
  }
}

void InfoController::Show(const ShopKitElement& kitElement) {
  InfoWindowArguments icon{.iconOverride = kitElement.icon};
  switch (kitElement.rewardType) {
    case KitElementType::Chest:
      return ChestInformation::Get().ShowChestPreview(kitElement.rewardId, true, nullptr);
    case KitElementType::Hard:
      return ShowInfo({.infoId = kHard});
    case KitElementType::Clothes:
      return ShowEquipment(kitElement.rewardId, kitElement.rewardGrade);
    case KitElementType::EventToken:
      return ShowEventToken();
    case KitElementType::SkipTime:
      return ShowSkipTime(icon, kitElement.count);
    case KitElementType::AdditionalMultiplierBonus:
      return ShowRevenue(icon, "X" + std::to_string(kitElement.rewardId), kitElement.count);
    case KitElementType::AdTicket:
      return ShowInfo({.infoId = kAdTicket});
    case KitElementType::BoostWindowAccumulatedX2Revenue:
      return ShowRevenue(icon, "X2", BoostUserStorage::X2Seconds);
    case KitElementType::BoostWindowAccumulatedX5Revenue:
      return ShowRevenue(icon, "X5", BoostUserStorage::X5Seconds);
    case KitElementType::BoostWindowAccumulatedSkipTime:
      return ShowSkipTime(icon, BoostUserStorage::SkipTimeSeconds);
    case KitElementType::ProgressEventCard:
      return ProgressEventWindows::Get().ShowManager(kitElement.rewardId, true);
    default:
      return;
  }
}

void InfoController::Show(const RewardData* reward) {
  if (auto* currency = dynamic_cast<const CurrencyReward*>(reward)) ShowCurrency(currency->type);
  if (auto* booster = dynamic_cast<const BoosterReward*>(reward)) ShowBooster(booster->type);
  if (auto* skin = dynamic_cast<const SkinReward*>(reward)) SkinInformation::Get().ShowSkin(skin->id);
  if (auto* chest = dynamic_cast<const ChestReward*>(reward)) {
    ChestInformation::Get().ShowChestPreview(chest->id, true, nullptr);
  }
  if (auto* equipment = dynamic_cast<const EquipmentReward*>(reward)) {
    ShowEquipment(equipment->equipmentId, equipment->grade);
  }
}
