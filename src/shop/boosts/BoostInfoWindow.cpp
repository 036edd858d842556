#include "shop/boosts/BoostInfoWindow.h"

#include <algorithm>

#include <fmt/format.h>

#include "app/Ticker.h"
#include "equipment/relics/RelicAlternativeWindow.h"
#include "game/base/ServerTime.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/boosts/Boosts.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/skins/SkinHelper.h"
#include "level/Manager.h"
#include "shop/ShopController.h"
#include "shop/boosts/AdBoostWidget.h"
#include "shop/boosts/IncomeBoost.h"
#include "sound/SoundsManager.h"

COMPONENT(EquipmentBoostItemView)
COMPONENT(BoostPriceButton)
COMPONENT(BoostInfoWindow)

using namespace BoostSales;

void EquipmentBoostItemView::OnCreate() {
  equipmentImage->Owner().SetActive(false);
  defaultImage->Owner().SetActive(true);
  boostText->SetText("");
}

void EquipmentBoostItemView::Init(const EquipmentUserDataElement& item) {
  using namespace EquipmentHelper;
  outlineImage->tint = GetEquipmentOutlineColor(item.grade);
  backgroundImage->tint = GetEquipmentBackgroundColor(item.grade);
  equipmentImage->SetSprite(GetEquipmentIcon(item.id, item.grade));
  equipmentImage->Owner().SetActive(true);
  defaultImage->Owner().SetActive(false);
  boostText->SetText(fmt::format("+{}%", GetItemRevenue(&item)));
}

void BoostPriceButton::Show(Kind kind, bool isFree) {
  int present = FreeCountOf(kind);
  bool isPresent = present > 0 && !isFree;
  currency->SetActive(!isPresent && !isFree);
  free->SetActive(isPresent);
  price->SetText(isFree      ? Utility::Translate(156)
                 : isPresent ? fmt::format("{}/1", present)
                             : std::to_string(PriceOf(kind)));
  button->SetSprite(isFree || isPresent ? freeSprite : activeSprite);
}

void BoostPriceButton::SetUsable(bool isUsable) {
  ElementOf(*this).isInteractable = isUsable;
  if (!isUsable) button->SetSprite(inactiveSprite);
}

Task<> BoostInfoWindow::ShowAsync(WindowPriority priority) {
  if (!ABoostWindow::Get()) co_await Open(priority);
}

void BoostInfoWindow::PreInit() {
  GameWindow::PreInit();
  bool isInEvent = LevelIsInEventState::IsInEvent();
  // The season's lesson brings the first uniform.
  skinPanel->SetActive(TutorialUserDataStorage::Get().IsStepComplete(Lesson::BattlePass) && !isInEvent);
  equipmentPanel->SetActive(!isInEvent);
  scalePanel->SetActive(!isInEvent);
  ShowClothes();
  SetSizes();
  adButton->Init(this, [this] {
    AdBoostWidget::AdBonus();
    if (IsAlive()) UpdateView();
  });
  ConfigureSwipeableGroup();
  ShopController::Get().OnBought.Subscribe(this, [this](const ShopSlotData&) {
    ConfigureSwipeableGroup();
    UpdateView();
  });
  Ticker::OnTick().Subscribe(this, [this] { UpdateView(); });
  UpdateView();
}

void BoostInfoWindow::ConfigureSwipeableGroup() {
  constexpr int kNoVideos = 11, kDoubleIncome = 13;
  auto& player = PlayerUserStorage::Get();
  ShopSlotData group;
  if (!player.IsAdSkipped()) group.subElements.push_back(kNoVideos);
  if (!player.IsX2RevenueActive() && IsOfUse(X2)) group.subElements.push_back(kDoubleIncome);
  swipeableGroup->Init(group, *this);
  swipeableGroup->Owner().SetActive(swipeableGroup->ActiveSlotItem() != nullptr);
}

void BoostInfoWindow::ShowClothes() {
  EquipmentBoostItemView* places[] = {&*headEquipmentItemView, &*bodyEquipmentItemView,
                                      &*handEquipmentItemView, &*decorationEquipmentItemView};
  for (auto* item : EquipmentUserStorage::Get().GetEquippedSlots()) {
    int index = item ? EquipmentHelper::GetClotheIndex(item->id) : 0;
    if (index >= 1 && index <= 4) places[index - 1]->Init(*item);
  }
  equipBonusText->SetText(fmt::format("+{}%", EquipmentHelper::GetWornRevenue()));
  int desired = IncomeBoost::DesiredPercent();
  desiredEquipBoostText->SetText(desired > 0 ? Utility::Translate(1795, {std::to_string(desired)}) : "");
}

void BoostInfoWindow::SetSizes() {
  bool isInEvent = LevelIsInEventState::IsInEvent();
  bool isWarned = !isInEvent && EquipmentHelper::GetWornRevenue() < IncomeBoost::DesiredPercent();
  warningPanel->SetActive(isWarned);
  equipBonusText->colour = isWarned ? unSufficientBoostTextColor : sufficientBoostTextColor;
  float event = IsOfUse(X2) ? panelEventSize : panelProgressEventSize;
  float panel = isInEvent ? event : panelDefaultSize;
  boostPanel->SetHeight(panel);
  ElementOf(*dishPanel).SetHeight(panel);
}

void BoostInfoWindow::UpdateView() {
  auto& boosts = BoostUserStorage::Get();
  auto& player = PlayerUserStorage::Get();
  int now = Utility::GetUnixTime();
  auto show = [](auto& panel, auto& timer, int left) {
    panel->SetActive(left > 0);
    timer->SetText(Utility::GetLocalizeTime(left));
  };
  show(x2TimerPanel, x2TimerText, boosts.GetX2RevenueTime());
  show(x5TimerPanel, x5TimerText, boosts.GetX5RevenueTime());
  show(adTimerPanel, adTimerText, boosts.GetAdBonusTime() - now);
  show(x2ThreeChestPanel, x2ThreeChestTimerText, boosts.GetX2ThreeChestTime());
  show(x5ThreeChestPanel, x5ThreeChestTimerText, boosts.GetX5ThreeChestTime());
  if (auto* boost = AdBoostWidget::Get()) adTimeText->SetText(Utility::GetLocalizeTime(boost->ADTime()));
  adTempPanel->SetActive(!player.IsAdSkipped());
  adConstPanel->SetActive(player.IsAdSkipped());
  x2ConstPanel->SetActive(player.IsX2RevenueActive());
  skinBoostText->SetText(Utility::Translate(2280, {std::to_string(SkinHelper::GetSkinsBonus())}));
  auto income = [](double factor) { return Utility::Translate(2201, {fmt::format("{}", factor)}); };
  for (auto& text : {adTempMultiplierText, adConstMultiplierText})
    text->SetText(income(Boosts::Get().ADRevenue()));
  for (auto& text : {x2ThreeChestText, x2ConstText}) text->SetText(income(2));
  x5ThreeChestText->SetText(income(5));

  auto* manager = Manager::Get();  // none while the level goes and the window still closes
  bool canSkip = manager && manager->AnyTableIsOpenned() && IsOfUse(SkipTime);
  x2Row->SetActive(IsOfUse(X2));
  x2Button->Show(X2);
  x5Row->SetActive(IsOfUse(X5));
  x5Button->Show(X5);
  skipTimeButton->Show(SkipTime, IsFreeSkip);
  skipTimeButton->SetUsable(canSkip);
  skipTimeText->SetText(SkipTimeText());
  CalculateTotalIncomeBoost();
}

void BoostInfoWindow::CalculateTotalIncomeBoost() {
  bool isEnough = IncomeBoost::IsEnough();
  boostImage->SetSprite(isEnough ? sufficientBoostSprite : unSufficientBoostSprite);
  totalBoostText->colour = isEnough ? sufficientBoostTextColor : unSufficientBoostTextColor;
  totalBoostText->SetText(IncomeBoost::TotalText());
  auto* level = LevelHelper::Get().GetCurrentLevel();
  int half = level ? level->incomeBoostDifferencePercents / 2 : 0;
  if (half <= 0) return;
  float width = scaleTransform->Size().x;
  double share = (IncomeBoost::Total() * 100 - (IncomeBoost::DesiredPercent() + 100 - half)) / (2 * half);
  indicatorTransform->ChangeLayout().shift.x = std::min(float(share) * width, width);
}

void BoostInfoWindow::SetFreeSkipTime() {
  ABoostWindow::SetFreeSkipTime();
  if (auto* scroll = boostScroll->Find<ScrollView>()) {
    scroll->isLocked = true;
    scroll->ScrollTo([scroll] { return scroll->LastOffset(); });
  }
  UpdateView();
}

void BoostInfoWindow::OnSkinDetailClicked() {
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  RelicAlternativeWindow::ShowOnOpenedSkins(WindowPriority::FromClick).Forget();
}

// Skipped time has a sound of its own.
void BoostInfoWindow::BuyIncome(Kind kind, Component& button) {
  if (!Buy(kind, button)) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUY);
  UpdateView();
}

void BoostInfoWindow::OnX2Clicked() { BuyIncome(X2, *x2Button); }
void BoostInfoWindow::OnX5Clicked() { BuyIncome(X5, *x5Button); }
void BoostInfoWindow::OnSkipTimeClicked() {
  if (!Buy(SkipTime, *skipTimeButton)) return;
  if (auto* scroll = boostScroll->Find<ScrollView>()) scroll->isLocked = false;
  UpdateView();
}
