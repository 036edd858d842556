#include "hud/buttons/LockedButton.h"

#include "engine/animation/Animator.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/texts/Localization.h"
#include "hud/buttons/HudConditionButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "ui/LocaliztionLabel.h"

COMPONENT(LockedButton)

void LockedButton::OnCreate() {
  LockedButtonController::Get().RegisterButton(type, *this);
  LocaliztionLabel::switchLang().Subscribe(this, [this] {
    if (state == State::Locked) SetLockText();
  });
}
void LockedButton::OnDestroy() { LockedButtonController::Get().UnRegisterButton(type, *this); }

void LockedButton::OnEnable() {
  if (state == State::Opening) OpenSilently();  // it was hidden meanwhile
}

bool LockedButton::TryClick() {
  if (IsUnlockedOrUnlocking()) return true;
  ShowSoonPanel();
  return false;
}

void LockedButton::LockButtonByLevel(int level) {
  _openingLevel = level;
  _hudConditionButton = {};
  Lock();
}
void LockedButton::LockButtonByCondition(HudConditionButton& hudConditionButton) {
  _hudConditionButton = &hudConditionButton;
  Lock();
}
void LockedButton::Lock() {
  state = State::Locked;
  if (lockedState) lockedState->SetActive(true);
  ShowOpenState(false);
  SetLockText();
}
void LockedButton::ShowOpenState(bool isShown) {
  for (auto& element : openState) element->alpha = isShown ? 1 : 0;
  if (_lockLevel) _lockLevel->Owner().SetActive(!isShown);
}
void LockedButton::SetLockText() {
  constexpr int kSoon = 783;
  if (_lockLevel)
    _lockLevel->SetText(_hudConditionButton ? Utility::Translate(kSoon)
                                            : CityStorage::Get().GetLevelName(_openingLevel));
}

void LockedButton::OpenWithAnimation() {
  if (state != State::Locked) return;
  state = State::Opening;
  ShowOpenState(true);
  Animator::Of(Owner()).SetTrigger("Open");
}
void LockedButton::OpenSilently() {
  state = State::Open;
  ShowOpenState(true);
  if (lockedState) lockedState->SetActive(false);
}

void LockedButton::ShowSoonPanel() {
  constexpr int kOpensThere = 784, WILL_OPEN_SOON_LOCAL = 1264;
  auto& player = PlayerUserStorage::Get();
  auto& controller = LockedButtonController::Get();
  controller.HideCurrentSoonPanel();
  if (!_soonGo || !player.IsInited()) return;
  _buttonNameText->SetText(Utility::Translate(LockedButtonController::NameOf(type)));
  if (_hudConditionButton) {
    _soonText->SetText(_hudConditionButton->GetConditionText());
  } else {
    int text = player.GetLevel() == _openingLevel ? WILL_OPEN_SOON_LOCAL : kOpensThere;
    _soonText->SetText(Utility::Translate(text, {CityStorage::Get().GetLevelName(_openingLevel)}));
  }
  controller.ShowSoonPanel(*_soonGo);
}
