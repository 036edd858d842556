#include "equipment/clothes/ClothesItem.h"

#include <fmt/format.h>

#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/texts/Localization.h"
#include "sound/SoundsManager.h"

COMPONENT(ClothesPicture)
COMPONENT(ClothesItem)

using namespace EquipmentHelper;
using Utility::Translate;

void ClothesPicture::Show(int id, int grade) {
  auto outline = GetEquipmentOutlineColor(grade);
  for (auto& image : {slotIndexImageBackground, temporraryImg, backgroundCage, gradePlusImage})
    image->tint = outline;
  background->tint = GetEquipmentBackgroundColor(grade);
  clothImg->SetSprite(GetEquipmentIcon(id, grade));
  slotIndexImage->SetSprite(GetEquipmentSlotSprite(id));
  gradeNumber->SetText(std::to_string(grade));
  int plus = GetPlusLvlByGrade(grade);
  gradePlusGO->SetActive(plus != -1);
  gradePlusText->SetText(fmt::format("+{}", plus));
  auto* row = EquipmentStorage::Get().GetObjectByID(id);
  temporraryImg->Owner().SetActive(row && row->temporary);
}

IClothesGridContainer* ClothesItem::Container() const { return Owner().FindAbove<IClothesGridContainer>(); }

void ClothesItem::Init(EquipmentUserDataElement* item) {
  data = item;
  fader->SetActive(false);
  ShowPlace(!item);
  if (item) {
    Show(item->id, item->grade);
    ShowLevel();
  } else {
    background->tint = defaultBackColor;
    backgroundCage->tint = defaultCageColor;
    gradePlusGO->SetActive(false);
    temporraryImg->Owner().SetActive(false);
  }
  InitStickers();
  ShowClicked();
}

void ClothesItem::Imagine(int id, int grade) {
  imagined = std::make_shared<EquipmentUserDataElement>();
  imagined->id = id;
  imagined->grade = grade;
  imagined->lvl = 1;
  Init(imagined.get());
}
void ClothesItem::InitMergeResultState(const EquipmentUserDataElement& item) {
  Imagine(item.id, item.grade + 1);
}

// Where any piece of that place and grade will do, only the place shows.
void ClothesItem::InitEmptyState(const EquipmentUserDataElement& item) {
  Imagine(item.id, item.grade);
  data = nullptr;
  InitStickers();
  bool takesOthers = item.MergeCount() == 2;
  if (takesOthers) slotIndexDefaultImage->SetSprite(GetEquipmentSlotSprite(item.id));
  clothImg->Owner().SetActive(!takesOthers);
  slotIndexDefaultImage->Owner().SetActive(takesOthers);
  lvlText->Owner().SetActive(false);
  fader->SetActive(true);
}

void ClothesItem::ShowPlace(bool isEmpty) {
  slotIndexDefaultImage->Owner().SetActive(isEmpty);
  clothImg->Owner().SetActive(!isEmpty);
  slotIndexGO->SetActive(!isEmpty);
  lvlText->Owner().SetActive(!isEmpty);
}

void ClothesItem::InitStickers() {
  auto* window = data ? Container() : nullptr;
  bool canUpgrade = window && window->CanShowUpgradePin() && data->CanUpgrade();
  equippedSticker->SetActive(data && data->equiped);
  canUpgradeSticker->SetActive(canUpgrade);
  bestSticker->SetActive(!canUpgrade && window && window->CanShowBestPin() && data->IsTheBest());
  bool isNew = FeaturesDisablingStorage::IsItemsXpSystemAvailable(true);
  bestStickerImage->SetSprite(isNew ? newBestStickerSprite : oldBestStickerSprite);
}

void ClothesItem::ShowClicked() {
  auto* window = data ? Container() : nullptr;
  clickedGO->SetActive(showsChoice && window && window->NeedSetClickedState() && data->clicked);
}

void ClothesItem::ShowLevel() {
  constexpr int kLevelOfAll = 202;
  if (FeaturesDisablingStorage::IsItemsXpSystemAvailable(false) && data->IsMaxLevel()) return SetLabel("MAX");
  auto* row = EquipmentGradeStorage::Get().GetObjectByID(data->grade);
  if (!needFullLvlInfo || !row) return SetLevelText(data->lvl);
  SetLabel(Translate(kLevelOfAll, {std::to_string(data->lvl), std::to_string(row->maxLvl)}));
}
void ClothesItem::SetLevelText(int level) {
  constexpr int kLevel = 327;
  SetLabel(Translate(kLevel, {std::to_string(level)}));
}

void ClothesItem::OnCardClick() {
  auto* window = Container();
  if (!data || data == imagined.get() || !window) return;
  if (window->NeedSetClickedState()) data->clicked = !data->clicked;
  window->OnCardClicked(*data);
  ShowClicked();
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
}
