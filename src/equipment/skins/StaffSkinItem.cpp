#include "equipment/skins/StaffSkinItem.h"

#include "equipment/skins/StaffSkinsTab.h"
#include "game/money/PlayerHelper.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"
#include "sound/SoundsManager.h"

COMPONENT(StaffSkinItem)
COMPONENT(StaffSkinsGridAdapter)

void StaffSkinItem::Init(const StaffSkinData& skin) {
  SkinData = &skin;
  auto& colours = ColorStorage::Get();
  _cage->tint = _lockedTextBack->tint = colours.GetColorById(skin.cageColor);
  _background->tint = colours.GetColorById(skin.backgroundColor);
  _icon->SetSprite(skin.icon);
  ShowState();
  ShowSource();
}

void StaffSkinItem::ShowState() {
  auto& record = StaffSkinsUserStorage::Get().GetData();
  auto& receiving = SkinData->receivingInfo;
  int id = SkinData->id;
  bool canBuy = receiving.type == EReceivingType::BySkinTokens &&
                PlayerHelper::Get().CanBuy(CurrencyType::SkinToken, receiving.receivingValue);
  bool isClaimed = record.IsClaimed(id), isUnlocked = record.IsUnlocked(id);
  _selectedFrame->SetActive(id == StaffSkinsStorage::Get().SelectedId);
  _equippedIcon->SetActive(id == record.equippedId);
  _pin->SetActive(isClaimed ? !record.IsViewed(id) : canBuy || isUnlocked);
  for (auto* shade : {&*_lockedBlur, &ElementOf(*_lockedTextBack)})
    shade->SetActive(!isClaimed || !isUnlocked);
  _lockedIcon->SetActive(!canBuy && !isUnlocked && !isClaimed);
}

void StaffSkinItem::ShowSource() {
  constexpr int BATTLE_PASS_LOCALIZATION_ID = 2277, MONEY_BOX_LOCALIZATION_ID = 455;
  auto& receiving = SkinData->receivingInfo;
  bool isFromBox = receiving.type == EReceivingType::ByMoneyBox;
  descriptionTextGo->SetActive(isFromBox || StaffSkinsTab::IsOfThisSeason(*SkinData));
  auto text = Utility::Translate(isFromBox ? MONEY_BOX_LOCALIZATION_ID : BATTLE_PASS_LOCALIZATION_ID);
  for (auto& shown : {descriptionText, descriptionTextShadow}) shown->SetText(text);
}

void StaffSkinItem::Click() {
  auto& skins = StaffSkinsStorage::Get();
  auto* tab = StaffSkinsTab::Get();
  if (!tab || SkinData->id == skins.SelectedId) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  tab->SelectItem(*SkinData);
}

StaffSkinItem* StaffSkinsGridAdapter::FindItem(int skinId) const {
  for (auto* holder : Visible()) {
    int index = holder->ItemIndex();
    if (index >= 0 && Data[size_t(index)]->id == skinId)
      return static_cast<StaffSkinsGridItemViewsHolder*>(holder)->item;
  }
  return nullptr;
}
