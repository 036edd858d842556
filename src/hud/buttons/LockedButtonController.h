// Buttons whose features the player reaches later. All buttons of a type open and close together, wherever
// they stand:
//
//   LockedButtonController::Get().OpenButtonWithAnimation(TutorialUnlockButtonType::ShopButton);
#pragma once
#include <map>
#include <set>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "engine/ui/Element.h"
#include "modules/gameplay_components/TutorialUnlockButtonType.h"

class HidedButton;
class LockedButton;

class LockedButtonController : Subscriber {
 public:
  using Type = TutorialUnlockButtonType;
  static LockedButtonController& Get() { return Run::Get<LockedButtonController>(); }
  LockedButtonController();

  Event<Type> OnUnlock;

  void LockButton(Type type);
  void OpenButtonWithAnimation(Type type);
  void OpenButtonSilently(Type type);

  // One open button is enough; without any button they are closed.
  bool IsButtonsUnlocked(Type type) const;
  bool IsButtonsUnlockedOrUnlocking(Type type) const;  // taps pass already
  const std::vector<LockedButton*>& GetButtons(Type type) const;

  static int NameOf(Type type);  // the text's id
  static int OpeningLevelOf(Type type);

  // What a locked button says when it is tapped: one at a time, until something else is touched.
  void ShowSoonPanel(Element& panel);
  void HideCurrentSoonPanel();
  bool IsShowingSoon() const { return bool(CurrentSoonGo); }

  void RegisterButton(Type type, LockedButton& button);  // of a new view: as open as the others are
  void RegisterButton(Type type, HidedButton& button) { hidedMap[type].push_back(&button); }
  void UnRegisterButton(Type type, LockedButton& button) { std::erase(map[type], &button); }
  void UnRegisterButton(Type type, HidedButton& button) { std::erase(hidedMap[type], &button); }

 private:
  void TellUnlocked(Type type);

  std::set<Type> locked;
  std::map<Type, std::vector<LockedButton*>> map;
  std::map<Type, std::vector<HidedButton*>> hidedMap;
  Ref<Element> CurrentSoonGo;
};
