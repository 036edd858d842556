#include "main/FirstWindows.h"

#include "data/player/PlayerHelper.h"
#include "data/player/PlayerUserStorage.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Text.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"

// What a new player has. The template shows everything at once.
static void ShowBeginning(Element& hud) {
  for (auto* later : {"season", "battlePassButton", "quest"}) {
    for (auto* element : FindElements(hud, later)) element->SetActive(false);
  }
  using enum TutorialUnlockButtonType;
  for (auto later : {EventButton, MarathonButton, ThreeDaysReward, WheelOfFortuneButton, LeaderBoard}) {
    for (auto* button : LockedButtonController::Get().GetButtons(later)) button->Owner().SetActive(false);
  }
}

// Until the tutorial does that.
static void OpenReachedButtons() {
  auto& buttons = LockedButtonController::Get();
  for (int i = 1; i <= int(TutorialUnlockButtonType::BattlePass); ++i) {
    auto type = TutorialUnlockButtonType(i);
    bool isReached = PlayerHelper::Get().LvlReached(LockedButtonController::OpeningLevelOf(type));
    isReached ? buttons.OpenButtonSilently(type) : buttons.LockButton(type);
  }
}

void FirstWindows::OnCreate() {
  Connect(static_cast<Element&>(Owner()));
  LevelController::Get().OnLevelGameObjectLoaded.Subscribe(this, [this] {
    if (connected != Ref(HUDView::Get())) Connect(static_cast<Element&>(HUDView::Get()->Owner()));
    OpenReachedButtons();
    for (auto* element : FindElements(static_cast<Element&>(Owner()), "_levelText"))
      element->Find<Text>()->SetText(CityStorage::Get().GetLevelName(PlayerUserStorage::Get().GetLevel()));
  });
}

void FirstWindows::Init() { OpenReachedButtons(); }

void FirstWindows::Connect(Element& hud) {
  connected = HUDView::Get();
  ShowBeginning(hud);
}
