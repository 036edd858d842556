#include "hud/buttons/ReachedButtons.h"

#include "game/base/StartsWith.h"
#include "game/money/PlayerHelper.h"
#include "hud/HUDView.h"
#include "hud/buttons/HudConditionButton.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"

// These will be opened by their lessons.
static void OpenReached() {
  using enum TutorialUnlockButtonType;
  auto& buttons = LockedButtonController::Get();
  for (auto type : {WearWindowButton, Prem, ThreeDaysReward, MarathonButton, BattlePass, WheelOfFortuneButton,
                    EventButton}) {
    bool isReached = PlayerHelper::Get().LvlReached(LockedButtonController::OpeningLevelOf(type));
    isReached ? buttons.OpenButtonSilently(type) : buttons.LockButton(type);
  }
}

// Some wait for more than their restaurant.
static void LockByConditions() {
  std::vector<HudConditionButton*> buttons;
  HUDView::Get()->Owner().CollectBelow(buttons);
  for (auto* button : buttons) button->CheckButtonLock();
}

// An event's city has buttons of its own.
void ReachedButtons::OnCreate() {
  LevelController::Get().OnLevelGameObjectLoaded.Subscribe(this, [] {
    OpenReached();
    LockByConditions();
  });
}

STARTS_WITH(Level, OpenReached())
