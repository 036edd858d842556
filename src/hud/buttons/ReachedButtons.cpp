#include "hud/buttons/ReachedButtons.h"

#include "game/base/StartsWith.h"
#include "game/money/PlayerHelper.h"
#include "hud/HUDView.h"
#include "hud/buttons/HudConditionButton.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"

// Its lesson will open it.
static void OpenReached() {
  constexpr auto kEvent = TutorialUnlockButtonType::EventButton;
  auto& buttons = LockedButtonController::Get();
  bool isReached = PlayerHelper::Get().LvlReached(LockedButtonController::OpeningLevelOf(kEvent));
  isReached ? buttons.OpenButtonSilently(kEvent) : buttons.LockButton(kEvent);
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
