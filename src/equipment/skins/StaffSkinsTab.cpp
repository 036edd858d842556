#include "equipment/skins/StaffSkinsTab.h"

#include <algorithm>

#include <fmt/format.h>

#include "app/Ticker.h"
#include "engine/base/Lists.h"
#include "engine/content/Content.h"
#include "engine/input/Touches.h"
#include "engine/tasks/Loop.h"
#include "equipment/skins/SkinWindows.h"
#include "game/money/PlayerHelper.h"
#include "game/restaurants/RunningLevel.h"
#include "game/season/IBattlePassTools.h"
#include "game/shop/MoneyBoxes.h"
#include "game/skins/SkinHelper.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"
#include "hud/CurrencyWidgets.h"
#include "sound/SoundsManager.h"
#include "ui/WindowController.h"

COMPONENT(StaffSkinsTab)

using enum EReceivingType;
using Utility::Translate;

static StaffSkinsUserData& Record() { return StaffSkinsUserStorage::Get().GetData(); }

bool StaffSkinsTab::IsOfThisSeason(const StaffSkinData& skin) {
  int season = IBattlePassTools::Get().GetCurrentBattlePassId();
  return skin.receivingInfo.type == ByBattlePass && season != 0 &&
         season == skin.receivingInfo.receivingValue;
}

void StaffSkinsTab::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] {
    if (IsActive()) UpdateView();
  });
  Touches::Get().changed.Subscribe(this, [this](const Touch& touch) {
    if (touch.phase == Touch::Began) _infoTextGO->SetActive(false);
  });
  WindowController::Get().OnWindowHide.Subscribe(this, [this](BaseWindow&) {
    if (IsActive() && !LevelIsInEventState::IsInEvent()) ShowSkins();
  });
}

void StaffSkinsTab::OnEnable() {
  _infoTextGO->SetActive(false);
  ShowSkins();
  SelectEquippedSkin();
}

void StaffSkinsTab::OnDisable() { StaffSkinsStorage::Get().SelectedId = Record().equippedId; }

// Of the usual ones only the level's own.
void StaffSkinsTab::ShowSkins() {
  std::vector<const StaffSkinData*> skins{StaffSkinsStorage::GetDefaultSkinForLevel()};
  for (auto& skin : StaffSkinsStorage::Get().All()) {
    if (skin.receivingInfo.type != Default) skins.push_back(&skin);
  }
  std::erase(skins, nullptr);
  std::ranges::sort(skins, [](auto* one, auto* other) { return one->CompareTo(other) < 0; });
  _skinsGridAdapter->SetItems(std::move(skins));
}

void StaffSkinsTab::SelectEquippedSkin() {
  auto& record = Record();
  auto* usual = StaffSkinsStorage::GetDefaultSkinForLevel();
  if (usual && record.equippedId != usual->id &&
      Contains(StaffSkinsStorage::Get().DefaultSkins, record.equippedId)) {
    record.equippedId = usual->id;
    StaffSkinsUserStorage::Get().UpdateItem(record);
  }
  if (auto* worn = StaffSkinsUserStorage::Get().GetEquippedSkinData()) SelectItem(*worn);
}

void StaffSkinsTab::SelectItem(const StaffSkinData& skin) {
  StaffSkinsStorage::Get().SelectedId = skin.id;
  _selectedSkinData = &skin;
  std::vector<ModelReference> staff;
  for (auto& address : {skin.chiefSkin, skin.waiterSkin}) {
    if (auto model = Content::Get().Load<ModelReference>(address)) staff.push_back(*model);
  }
  rawImage->Show(staff);
  UpdateView();
}

// Balances and seasons change while it is open, and the chosen one may come from another window.
void StaffSkinsTab::UpdateView() {
  if (!_selectedSkinData) return;
  Record().ViewSkin(_selectedSkinData->id);
  int border = _selectedSkinData->topPanelColor;
  _eventBorder->Owner().SetActive(border != 0);
  if (border != 0) _eventBorder->tint = ColorStorage::Get().GetColorById(border);
  SetLocals();
  SetBonuses();
  ShowButtons();
  _skinsGridAdapter->Refresh();
}

void StaffSkinsTab::SetLocals() {
  constexpr int CLOSED_PARTS_LOCAL = 1197, WAIT_BATTLE_PASS_LOCAL = 2275, GET_FROM_MONEY_BOX = 2465;
  auto& skin = *_selectedSkinData;
  auto* usual = skin.receivingInfo.type == Default ? StaffSkinsStorage::Get().GetObjectByID(1) : nullptr;
  auto& told = usual ? *usual : skin;
  auto name = Translate(told.nameId);
  bool isDescribed = Record().IsUnlocked(skin.id) || IsOfThisSeason(skin);
  _name->SetText(name);
  _description->SetText(Translate(told.descriptionId));
  _description->Owner().SetActive(isDescribed);
  _closedText->Owner().SetActive(!isDescribed);
  switch (skin.receivingInfo.type) {
    case ByMoneyBox:
      return _closedText->SetText(Translate(GET_FROM_MONEY_BOX));
    case BySkinTokens:
      return _closedText->SetText(Translate(CLOSED_PARTS_LOCAL, {name}));
    case ByBattlePass:
      return _closedText->SetText(Translate(WAIT_BATTLE_PASS_LOCAL, {"0"}));
    case Default:
      return;
  }
}

void StaffSkinsTab::SetBonuses() {
  constexpr int TOTAL_BONUS_LOCAL = 1178, STAFF_COUNT_LOCAL = 1179;
  int total = SkinHelper::GetSkinsBonus(), own = _selectedSkinData->bonus;
  _countText->SetText(Translate(STAFF_COUNT_LOCAL, {std::to_string(Record().unlockedSkins.size()),
                                                    std::to_string(StaffSkinsStorage::Get().All().Count())}));
  _totalBonusGO->SetActive(total > 0);
  _totalBonus->SetText(Translate(TOTAL_BONUS_LOCAL, {std::to_string(total)}));
  _currentBonusGO->SetActive(own > 0);
  _currentBonus->SetText(fmt::format("+{}%", own));
}

void StaffSkinsTab::ShowButtons() {
  auto& skin = *_selectedSkinData;
  auto& receiving = skin.receivingInfo;
  bool isClaimed = Record().IsClaimed(skin.id);
  bool isSold = !isClaimed && receiving.type == BySkinTokens;
  _equipButton->SetActive(isClaimed && Record().equippedId != skin.id);
  goButton->SetActive(!isClaimed && (receiving.type == ByMoneyBox || IsOfThisSeason(skin)));
  _hardButton->Owner().SetActive(isSold);
  if (!isSold) return;
  _hardButton->Init(CurrencyType::SkinToken, receiving.receivingValue);
  _hardButton->SetActiveState();
}

void StaffSkinsTab::BuyForHardClicked() {
  auto& receiving = _selectedSkinData->receivingInfo;
  if (receiving.type != BySkinTokens || Record().IsClaimed(_selectedSkinData->id)) return;
  int price = receiving.receivingValue;
  bool isPaid = false;
  DBHelper::AllOrNothing([&] {
    isPaid = PlayerHelper::Get().TryBuy(CurrencyType::SkinToken, price);
    if (isPaid) Record().ClaimSkin(_selectedSkinData->id, "StaffSkinWindowByToken", std::to_string(price));
  });
  if (!isPaid) return ShowTokenInfo();
  SkinReceivedWindow::ShowAsync(_selectedSkinData->id, WindowPriority::FromClick).Forget();
  SaveAndUpdateView();
}

void StaffSkinsTab::SaveAndUpdateView() {
  StaffSkinsUserStorage::Get().UpdateItem(Record());
  if (_selectedSkinData) SelectItem(*_selectedSkinData);
}

void StaffSkinsTab::EquipButtonClick() {
  Record().equippedId = _selectedSkinData->id;
  SoundsManager::Get().PlayOneShotUI(AudioClips::CLOTHES_PUT_ON);
  SaveAndUpdateView();
}

void StaffSkinsTab::GoButtonClick() {
  if (_selectedSkinData->receivingInfo.type == ByMoneyBox) return MoneyBoxWindows::Get().ShowMoneyBox();
  IBattlePassTools::Get().ShowBattlePassWindow(true).Forget();
}

void StaffSkinsTab::ShowTokenInfo() {
  constexpr int GET_MORE_TOKENS_LOCAL = 1240;
  _infoText->SetText(Translate(GET_MORE_TOKENS_LOCAL));
  showingInfo.Stop();
  showingInfo = StartRoutine(ShowInfoPanel());
  if (!IBattlePassTools::Get().IsAnyBattlePassActive()) return;
  auto* balances = Owner().FindAbove<BaseWindow>()->Owner().FindBelow<CurrencyWidgets>();
  if (auto* thread = balances->SkinTokenWidget()) Animator::Of(thread->Owner()).SetTrigger("Attention");
}

Routine<> StaffSkinsTab::ShowInfoPanel() {
  constexpr double kReadingTime = 3;
  _infoTextGO->SetActive(true);
  co_await Seconds(kReadingTime);
  _infoTextGO->SetActive(false);
}

Element* StaffSkinsTab::GetCatSuit() const {
  auto* item = _skinsGridAdapter->FindItem(kCat);
  return item ? &ElementOf(*item) : nullptr;
}
