#include "days/ThreeDaysRewardRow.h"

#include "app/InfoController.h"
#include "app/Ticker.h"
#include "days/ThreeDaysRewardWidget.h"
#include "engine/ui/CentreOf.h"
#include "equipment/rewards/KitElementFlight.h"
#include "game/base/ServerTime.h"
#include "game/chests/ChestStorage.h"
#include "game/days/ThreeDaysRewardController.h"
#include "game/days/ThreeDaysRewardDataStorage.h"
#include "game/days/ThreeDaysRewardUserDataStorage.h"
#include "game/texts/Localization.h"
#include "settings/SettingsWindow.h"
#include "sound/SoundsManager.h"

COMPONENT(ThreeDaysRewardRow)

void ThreeDaysRewardRow::Init(const ThreeDaysRewardData& data) {
  _data = &data;
  InitReward();
  InitNotif();
  InitCooldown();
  Ticker::OnTick().Subscribe(this, [this] { InitCooldown(); });
  WindowController::Get().OnWindowHide.Subscribe(this, [this](BaseWindow& window) {
    if (dynamic_cast<SettingsWindow*>(&window)) InitNotif();
  });
}

ThreeDaysRewardUserData& ThreeDaysRewardRow::Record() const {
  return *ThreeDaysRewardUserDataStorage::Get().GetDataOrCreateNew(_data->id, true);
}

void ThreeDaysRewardRow::InitReward() {
  bool isChest = _data->reward.rewardType == KitElementType::Chest;
  auto* chest = isChest ? ChestStorage::Get().GetObjectByID(_data->reward.rewardId, true) : nullptr;
  icon->SetSprite(std::string_view(chest ? chest->icon : _data->icon));
  title->SetText(Utility::Translate(chest ? chest->name : _data->title));
}

void ThreeDaysRewardRow::InitNotif() {
  bool areOn = SettingsWindow::IsOnNotifications();
  cross->SetActive(!areOn);
  notifButton->tint = areOn && Record().notifIsActive ? Colour() : inactiveColor;
}

// Once the basket is over, nothing tells of a next time.
void ThreeDaysRewardRow::InitCooldown() {
  constexpr int kReady = 1464, kAgainIn = 1466;
  if (!Utility::IsSetTimeDiffServer()) return;
  auto& record = Record();
  int now = Utility::GetUnixTime();
  bool isInTime = record.nextTakeTime < ThreeDaysRewardController::EndTime();
  bool isReady = isInTime && record.nextTakeTime <= now;
  float pause = float(std::max(1, record.nextTakeTime - record.lastTakeTime));
  progress->fill = isReady ? 1 : isInTime ? float(now - record.lastTakeTime) / pause : 0;
  timer->Owner().SetActive(isInTime);
  timer->SetText(isReady
                     ? Utility::Translate(kReady)
                     : Utility::Translate(kAgainIn, {Utility::GetLocalizeTime(record.nextTakeTime - now)}));
  takeButton->SetInteractable(isReady);
  takeBack->SetSprite(isReady ? activeSprite : restingSprite);
  pin->SetActive(isReady);
}

void ThreeDaysRewardRow::OnTakeClick() {
  if (!ThreeDaysRewardController::Take(*_data)) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUY);
  LetKitElementFly(_data->reward, CentreOf(ElementOf(*icon)));
  InitCooldown();
  if (auto* widget = ThreeDaysRewardWidget::Get()) widget->CheckPin();
}

void ThreeDaysRewardRow::OnNotifClick() {
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  if (!SettingsWindow::IsOnNotifications())
    return SettingsWindow::ShowAsync(WindowPriority::FromClick, true).Forget();
  auto& record = Record();
  record.notifIsActive = !record.notifIsActive;
  ThreeDaysRewardUserDataStorage::Get().UpdateItem(record);
  InitNotif();
}

void ThreeDaysRewardRow::OnRewardIconClick() { InfoController::Show(_data->reward); }

void ThreeDaysRewardRow::SetButtonsState(bool isInteractable) {
  for (auto* picture : {&*icon, &*notifButton})
    ElementOf(*picture).ParentElement()->isTouchable = isInteractable;
}
