#include "game/rewards/KitElementSprite.h"

#include "engine/content/Content.h"
#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/money/CurrencyStorage.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/rewards/SOStorages.h"

static std::string SpritePath(const ShopKitElement& element) {
  auto& currencies = CurrencyStorage::Get();
  switch (element.rewardType) {
    case KitElementType::Chest: {
      auto* chest = ChestStorage::Get().GetObjectByID(element.rewardId, true);
      return chest ? chest->icon : element.icon;
    }
    case KitElementType::Hard:
      return currencies.GetSpritePathByID(CurrencyType::Hard);
    case KitElementType::Clothes:
      if (!element.icon.empty()) return element.icon;
      return EquipmentHelper::GetEquipmentIcon(element.rewardId, element.rewardGrade);
    case KitElementType::EventToken:
      return currencies.GetSpritePathByID(CurrencyType::EventToken);
    case KitElementType::SkipTime:
      return currencies.GetSpritePathByID(CurrencyType::Soft);
    case KitElementType::AdTicket:
      return currencies.GetSpritePathByID(CurrencyType::AdTicket);
    case KitElementType::ProgressEventCard: {
      auto rareness = ProgressEventManagerStorage::Get().GetById(element.rewardId).rareType;
      auto* look = SOStorages::Get()->progressEventManagerViewStorage.GetColorByRare(rareness);
      return look ? look->cardIcon : "";
    }
    default:
      return element.icon;
  }
}

SpriteRef Utility::GetKitElementSprite(const ShopKitElement& element) {
  auto path = SpritePath(element);
  return path.empty() ? nullptr : Content::Get().Load<Sprite>(path);
}
