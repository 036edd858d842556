#include "equipment/rewards/RewardStates.h"

#include <fmt/format.h>

#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/rewards/ManagerLook.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/texts/Localization.h"

COMPONENT(CurrencyRewardView)
COMPONENT(CurrencyNonColorableRewardView)
COMPONENT(OfferWindowCurrencyRewardView)
COMPONENT(ShopWindowBannerSlotCurrencyRewardView)
COMPONENT(CurrencySimpleRewardView)
COMPONENT(ProgressEventStageCurrencyRewardView)
COMPONENT(EquipmentSimpleRewardView)
COMPONENT(ChestWindowEquipmentRewardView)
COMPONENT(OfferEquipmentRewardView)
COMPONENT(SecondaryEventEquipmentRewardView)
COMPONENT(ProgressEventStageEquipmentRewardView)
COMPONENT(ChestSimpleRewardView)
COMPONENT(ShopWindowBannerSlotChestRewardView)
COMPONENT(ProgressEventStageChestRewardView)
COMPONENT(ChestRewardView)
COMPONENT(BoosterSimpleRewardView)
COMPONENT(BoosterRewardView)
COMPONENT(ProgressEventStageBoosterRewardView)
COMPONENT(OfferWindowManagerCardRewardView)
COMPONENT(ChestWindowManagerCardRewardView)
COMPONENT(ShopWindowBannerSlotManagerCardRewardView)
COMPONENT(SkinSimpleRewardView)

using namespace EquipmentHelper;

namespace {

constexpr int kLevelText = 2;

const RewardViewStorage& Views() { return SOStorages::Get()->rewardViewStorage; }

std::string Times(double count) { return fmt::format("x{}", count); }
std::string TimesIfMany(double count) { return count == 1 ? "" : Times(count); }
std::string AmountOf(const CurrencyReward& reward) {
  return reward.type == CurrencyType::Soft ? Currency(reward.type, reward.count).ToString()
                                           : Times(reward.count);
}

EEventType PlayedEvent() {
  return LevelIsInEventState::IsInEvent() ? EventScheduleController::Get().CurrentEventType()
                                          : EEventType::None;
}

void UsePlainFrame(ARewardView& tile) {
  auto& colours = Views().defaultRewardColorVo;
  tile.InitBackground(colours.outlineColor, colours.backgroundColor);
}

std::string IconOf(const ChestReward& reward) {
  auto* chest = ChestStorage::Get().GetObjectByID(reward.id, true);
  return chest ? chest->icon : "";
}

}  // namespace

void CurrencyRewardView::Init(const CurrencyReward& reward, ARewardView& tile) {
  auto& look = Views().GetCurrencyVo(reward.type);
  icon->SetSprite(look.IconSprite);
  tile.InitCount(AmountOf(reward));
  tile.InitBackground(look.outlineColor, look.backgroundInnerColor);
  tile.InitTextMaterial(look.countTextMaterial);
  tile.InitCountColor(look.countTextColor);
}
void CurrencyNonColorableRewardView::Init(const CurrencyReward& reward, ARewardView& tile) {
  auto& look = Views().GetCurrencyVo(reward.type, EEventType::Progress);
  icon->SetSprite(look.IconSprite);
  tile.InitCount(AmountOf(reward));
  tile.InitBackground(look.outlineColor, look.backgroundInnerColor);
}
void OfferWindowCurrencyRewardView::Init(const CurrencyReward& reward, ARewardView& tile) {
  auto& look = Views().GetCurrencyVo(reward.type, PlayedEvent());
  icon->SetSprite(look.IconSprite);
  tile.InitCount(AmountOf(reward));
  tile.InitBackground(look.outlineColor, look.backgroundInnerColor);
}
void ShopWindowBannerSlotCurrencyRewardView::Init(const CurrencyReward& reward, ARewardView& tile) {
  icon->SetSprite(Views().GetCurrencyVo(reward.type, PlayedEvent()).IconSprite);
  tile.InitCount(AmountOf(reward));
}
void CurrencySimpleRewardView::Init(const CurrencyReward& reward, ARewardView& tile) {
  auto* look = Views().GetDefaultCurrency(reward.type);
  icon->SetSprite(look ? look->IconSprite : nullptr);
  tile.InitCount((reward.type == CurrencyType::Soft ? "x" : "") + AmountOf(reward));
}
void ProgressEventStageCurrencyRewardView::Init(const CurrencyReward& reward, ARewardView& tile) {
  icon->SetSprite(Views().GetCurrencyVo(reward.type).IconSprite);
  tile.InitCount(Times(reward.count));
}

void EquipmentState::ShowItem(const EquipmentReward& reward) {
  icon->SetSprite(GetEquipmentIcon(reward.equipmentId, reward.grade));
  if (leftCornerIcon) leftCornerIcon->SetSprite(GetEquipmentSlotSprite(reward.equipmentId));
  if (gradeNumber) gradeNumber->SetText(std::to_string(reward.grade));
  int plus = GetPlusLvlByGrade(reward.grade);
  if (rightCorner) rightCorner->SetActive(plus != -1);
  if (rightCornerText) rightCornerText->SetText(fmt::format("+{}", plus));
}
void EquipmentState::ColourCorners(Colour colour) {
  for (auto& corner : {leftCornerBackground, rightCornerBackground}) {
    if (corner) corner->tint = colour;
  }
}

void EquipmentSimpleRewardView::Init(const EquipmentReward& reward, ARewardView& tile) {
  ShowItem(reward);
  auto outline = GetEquipmentOutlineColor(reward.grade);
  ColourCorners(outline);
  tile.InitBackground(outline, GetEquipmentBackgroundColor(reward.grade));
  tile.InitCount("");
}
void ChestWindowEquipmentRewardView::Init(const EquipmentReward& reward, ARewardView& tile) {
  EquipmentSimpleRewardView::Init(reward, tile);
  if (levelText) levelText->SetText(Utility::Translate(kLevelText, {std::to_string(reward.level)}));
  if (!temporaryBackground) return;
  auto* row = EquipmentStorage::Get().GetObjectByID(reward.equipmentId);
  temporaryBackground->Owner().SetActive(row && row->temporary);
  temporaryBackground->tint = GetEquipmentOutlineColor(reward.grade);
}
void OfferEquipmentRewardView::Init(const EquipmentReward& reward, ARewardView& tile) {
  EquipmentSimpleRewardView::Init(reward, tile);
  tile.InitCount(Utility::Translate(kLevelText, {"1"}));
}
void SecondaryEventEquipmentRewardView::Init(const EquipmentReward& reward, ARewardView& tile) {
  constexpr float kDarker = 127 / 255.f;
  ShowItem(reward);
  auto outline = GetEquipmentOutlineColor(reward.grade);
  ColourCorners(outline);
  background->tint = GetEquipmentBackgroundColor(reward.grade);
  innerOutline->tint = outline;
  outerOutline->tint = {outline.r * kDarker, outline.g * kDarker, outline.b * kDarker, outline.a};
  tile.InitCount("");
}
void ProgressEventStageEquipmentRewardView::SetDefaultColors(const EquipmentReward& reward,
                                                             ARewardView& tile) {
  auto outline = GetEquipmentOutlineColor(reward.grade);
  ColourCorners(outline);
  tile.InitBackground(outline, GetEquipmentBackgroundColor(reward.grade));
}
void ProgressEventStageEquipmentRewardView::SetCompletedColors(ARewardView& tile) {
  ColourCorners(outlineCompletedColor);
  tile.InitBackground(outlineCompletedColor, backgroundCompletedColor);
}

void ChestSimpleRewardView::Init(const ChestReward& reward, ARewardView& tile) {
  icon->SetSprite(IconOf(reward));
  tile.InitCount(TimesIfMany(reward.count));
}
void ShopWindowBannerSlotChestRewardView::Init(const ChestReward& reward, ARewardView& tile) {
  icon->SetSprite(IconOf(reward));
  tile.InitCount(Times(reward.count));
}
void ChestRewardView::Init(const ChestReward& reward, ARewardView& tile) {
  ShopWindowBannerSlotChestRewardView::Init(reward, tile);
  UsePlainFrame(tile);
}

void BoosterSimpleRewardView::Init(const BoosterReward& reward, ARewardView& tile) {
  icon->SetSprite(Views().GetBoosterIcon(reward.type));
  tile.InitCount(TimesIfMany(reward.count));
}
void BoosterRewardView::Init(const BoosterReward& reward, ARewardView& tile) {
  icon->SetSprite(Views().GetBoosterIcon(reward.type));
  tile.InitCount(Times(reward.count));
  UsePlainFrame(tile);
}
void ProgressEventStageBoosterRewardView::Init(const BoosterReward& reward, ARewardView& tile) {
  icon->SetSprite(Views().GetBoosterIcon(reward.type));
  tile.InitCount("");
}

void OfferWindowManagerCardRewardView::Init(const ManagerCardReward& reward, ARewardView& tile) {
  ManagerLook manager(reward.managerId);
  icon->SetSprite(manager.view.icon);
  specializationImage->SetSprite(manager.view.specializationIcon);
  specializationText->SetText(Utility::Translate(manager.row.specializationLocalizationId));
  titleImage->tint = manager.rarity.outlineColor;
  tile.InitBackground(manager.rarity.outlineColor, manager.rarity.backgroundColor);
  tile.InitCount(Times(reward.count));
}
void ChestWindowManagerCardRewardView::Init(const ManagerCardReward& reward, ARewardView& tile) {
  OfferWindowManagerCardRewardView::Init(reward, tile);
  tile.InitCountColor({1, 1, 1, 1});
  ManagerLook manager(reward.managerId);
  int level = MainProgressEventManagerController::GetManagerLevel(reward.managerId);
  levelText->SetText(Utility::Translate(kLevelText, {std::to_string(level)}));
  levelText->colour = manager.rarity.levelTextColor;
  cardIcon->SetSprite(manager.rarity.cardIcon);
  if (manager.row.IsMaxLevel(level)) {
    upgradeReadyPin->SetActive(false);
    progressText->SetText("MAX");
    fillImage->fill = 1;
    return;
  }
  auto& next = manager.row.GetLevel(level);
  int cards = ProgressEventManagerUserStorage::Get().GetById(reward.managerId)->CardCount();
  bool isReady =
      cards >= next.cardCost && PlayerHelper::Get().CanBuy(CurrencyType::EventToken, next.tokenCost);
  upgradeReadyPin->SetActive(isReady);
  progressText->SetText(fmt::format("{}/{}", cards, next.cardCost));
  fillImage->fill = std::min(1.f, float(cards) / float(next.cardCost));
}
void ShopWindowBannerSlotManagerCardRewardView::Init(const ManagerCardReward& reward, ARewardView& tile) {
  ManagerLook manager(reward.managerId);
  icon->SetSprite(manager.view.smallIcon);
  tile.InitBackground(manager.rarity.outlineColor, manager.rarity.backgroundColor);
  tile.InitCount(Times(reward.count));
}

void SkinSimpleRewardView::Init(const SkinReward& reward, ARewardView& tile) {
  auto* skin = StaffSkinsStorage::Get().GetObjectByID(reward.id);
  icon->SetSprite(skin ? skin->icon : "");
  tile.InitCount("");
}
