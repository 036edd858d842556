#include "main/FirstWindows.h"

#include "data/player/PlayerHelper.h"
#include "data/player/PlayerUserStorage.h"
#include "engine/animation/Animator.h"
#include "engine/input/Touchable.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Bar.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/LivePicture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/SwipeRotate.h"
#include "engine/ui/Templates.h"
#include "engine/ui/Text.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "sound/SoundsManager.h"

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
  // In the dock's order. Others have classes, and the two forms of the boosts' button open nothing yet.
  static constexpr const char* kWindows[] = {nullptr, nullptr, nullptr, nullptr, "RelicWindow"};
  auto dock = FindElements(hud, "dock");
  if (dock.empty()) return;
  auto buttons = FindElements(*dock.front(), "myLockedButton");
  for (size_t i = 0; i < buttons.size() && i < std::size(kWindows); ++i) {
    if (!kWindows[i]) continue;
    auto* lock = buttons[i]->Find<LockedButton>();
    Touchable::Of(*buttons[i]).clicked.Subscribe(this, [this, lock, window = kWindows[i]](const Touch&) {
      SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
      if (lock->TryClick()) Open(window);
    });
  }
}

void FirstWindows::Open(const char* window) {
  if (!open) StartRoutine(ShowSample(window));
}

Routine<> FirstWindows::ShowSample(std::string window) {
  auto& templates = Templates::Get();
  templates.showsSamples = true;
  open = templates.Create(window, ScreenRoot::Get());
  templates.showsSamples = false;
  if (!open) co_return;

  if (auto* live = open->FindBelow<LivePicture>()) live->Owner().Add<SwipeRotate>();
  open->SetActive(true);
  Animator::Of(*open).SetTrigger("Open");
  SoundsManager::Get().PlayOneShotUI(AudioClips::WINDOW_OPEN);
  bool isClosing = false;
  std::vector<Subscription> presses;  // as long as the window is open
  for (auto* button : FindElements(*open, "closeButton")) {
    presses.push_back(Touchable::Of(*button).clicked.Subscribe([&](const Touch&) { isClosing = true; }));
  }
  co_await Until([&] { return isClosing; });

  SoundsManager::Get().PlayOneShotUI(AudioClips::WINDOW_CLOSE);
  Animator::Of(*open).SetTrigger("Close");
  co_await Seconds(0.16);
  open->Destroy();
}
