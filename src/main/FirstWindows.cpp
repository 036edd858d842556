#include "main/FirstWindows.h"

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
#include "sound/SoundsManager.h"

// What a new player has. The template shows everything at once.
static void ShowBeginning(Element& hud) {
  for (auto* later : {"left", "visitors", "todayButton", "chestWidget", "boostMenu", "sticker", "quest",
                      "upArrow"}) {
    for (auto* element : FindElements(hud, later)) element->SetActive(false);
  }
  for (auto* element : FindElements(hud, "progress")) element->Find<Bar>()->fill = 0;
  for (auto [id, text] : {std::pair{"_levelText", "1-1"}, {"revenueValueText", "x1"}}) {
    for (auto* element : FindElements(hud, id)) {
      if (auto* shown = element->Find<Text>()) shown->SetText(text);
    }
  }
}

void FirstWindows::Connect(Element& hud) {
  ShowBeginning(hud);
  // In the dock's order; the two forms of the boosts' button open nothing yet.
  static constexpr const char* kWindows[] = {"UpgradeWindow", "ShopWindow",  nullptr,
                                             nullptr,         "RelicWindow", "WearWindowWithoutSkins"};
  auto dock = FindElements(hud, "dock");
  if (dock.empty()) return;
  auto buttons = FindElements(*dock.front(), "myLockedButton");
  for (size_t i = 0; i < std::size(kWindows) && i < buttons.size(); ++i) {
    if (!kWindows[i]) continue;
    Touchable::Of(*buttons[i]).clicked.Subscribe(this, [this, window = kWindows[i]](const Touch&) {
      SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
      if (!open) StartRoutine(Show(window));
    });
  }
}

Routine<> FirstWindows::Show(std::string window) {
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
