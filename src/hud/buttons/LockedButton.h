// Keeps a button of the HUD closed until the player reaches its feature. The button's own class asks it
// first:
//
//   if (_myLockedButton->TryClick()) OpenShop();
//
// A closed one says when it opens.
#pragma once
#include "engine/ui/Text.h"
#include "modules/gameplay_components/TutorialUnlockButtonType.h"

class HudConditionButton;

class LockedButton : public Component {
 public:
  bool TryClick();

  void LockButtonByLevel(int level);
  void LockButtonByCondition(HudConditionButton& hudConditionButton);  // which says what it waits for
  void OpenWithAnimation();
  void OpenSilently();

  bool IsUnlocked() const { return state == State::Open; }
  bool IsUnlockedOrUnlocking() const { return state != State::Locked; }

  void OnCreate() override;
  void OnEnable() override;
  void OnDestroy() override;

  TutorialUnlockButtonType type{};
  Ref<Element> lockedState;
  std::vector<Ref<Element>> openState;  // not seen while it is locked
  Ref<Text> _lockLevel;
  Ref<Element> _soonGo;
  Ref<Text> _soonText, _buttonNameText;
  FIELDS(type, lockedState, openState, _lockLevel, _soonGo, _soonText, _buttonNameText)
  OPERATIONS(OnAnimationEnd)

 private:
  enum class State { Open, Opening, Locked };
  void Lock();
  void ShowOpenState(bool isShown);
  void SetLockText();
  void ShowSoonPanel();
  void OnAnimationEnd() {
    if (state == State::Opening) OpenSilently();
  }

  State state = State::Open;
  Ref<HudConditionButton> _hudConditionButton;  // none: the level counts
  int _openingLevel = 0;
};
