#include "hud/buttons/LockedButtonController.h"

#include "engine/animation/Animator.h"
#include "engine/input/Touches.h"
#include "engine/tasks/Loop.h"
#include "hud/buttons/HidedButton.h"
#include "hud/buttons/LockedButton.h"
#include "modules/gameplay_components/ILockedButtonsStateTools.h"

using enum TutorialUnlockButtonType;

namespace {

struct Feature {
  int name = 0, openingLevel = 1;
};
const std::map<TutorialUnlockButtonType, Feature> kFeatures{
    {UpgradeButton, {1258, 1}},
    {ShopButton, {1254, 2}},
    {EventButton, {1257, 5}},
    {RelicWindowButton, {1255, 2}},
    {BoostWindowButton, {1261, 2}},
    {BoostButton, {1260, 1}},
    {WearWindowButton, {1256, 3}},
    {CollectionsWindowButton, {1259, 3}},
    {WheelOfFortuneButton, {1262, 4}},
    {MarathonButton, {1263, 3}},
    {Prem, {1288, 3}},
    {ThreeDaysReward, {1460, 3}},
    {LeaderBoard, {1541, 1}},
    {Managers, {1542, 1}},
    {BattlePass, {2276, 4}},
};

Feature FeatureOf(TutorialUnlockButtonType type) {
  auto found = kFeatures.find(type);
  return found == kFeatures.end() ? Feature() : found->second;
}

}  // namespace

int LockedButtonController::NameOf(Type type) { return FeatureOf(type).name; }
int LockedButtonController::OpeningLevelOf(Type type) { return FeatureOf(type).openingLevel; }

LockedButtonController::LockedButtonController() {
  Touches::Get().changed.Subscribe(this, [this](const Touch& touch) {
    if (touch.phase == Touch::Began) HideCurrentSoonPanel();
  });
}

void LockedButtonController::RegisterButton(Type type, LockedButton& button) {
  map[type].push_back(&button);
  if (locked.contains(type)) button.LockButtonByLevel(OpeningLevelOf(type));
}

void LockedButtonController::LockButton(Type type) {
  locked.insert(type);
  for (auto* button : map[type]) button->LockButtonByLevel(OpeningLevelOf(type));
  for (auto* button : hidedMap[type]) button->HideButton();
}
void LockedButtonController::OpenButtonWithAnimation(Type type) {
  for (auto* button : map[type]) button->OpenWithAnimation();
  TellUnlocked(type);
}
void LockedButtonController::OpenButtonSilently(Type type) {
  for (auto* button : map[type]) button->OpenSilently();
  TellUnlocked(type);
}

void LockedButtonController::TellUnlocked(Type type) {
  locked.erase(type);
  HideCurrentSoonPanel();
  for (auto* button : hidedMap[type]) button->ShowButton();
  OnUnlock.Raise(type);
  ILockedButtonsStateTools::Get().SendUnlockedButton(type, Loop::ExitToken()).Forget();
}

bool LockedButtonController::IsButtonsUnlocked(Type type) const {
  return std::ranges::any_of(GetButtons(type), &LockedButton::IsUnlocked);
}
bool LockedButtonController::IsButtonsUnlockedOrUnlocking(Type type) const {
  return std::ranges::any_of(GetButtons(type), &LockedButton::IsUnlockedOrUnlocking);
}
const std::vector<LockedButton*>& LockedButtonController::GetButtons(Type type) const {
  static const std::vector<LockedButton*> kNone;
  auto found = map.find(type);
  return found == map.end() ? kNone : found->second;
}

void LockedButtonController::ShowSoonPanel(Element& panel) {
  HideCurrentSoonPanel();
  CurrentSoonGo = &panel;
  panel.SetActive(true);
  Animator::Of(panel).SetTrigger("Soon");
}
void LockedButtonController::HideCurrentSoonPanel() {
  if (CurrentSoonGo) CurrentSoonGo->SetActive(false);
  CurrentSoonGo = {};
}
