#include "equipment/chests/ThreeChestWindow.h"

#include "engine/tasks/Loop.h"
#include "game/base/RandomHelper.h"
#include "game/base/StartsWith.h"
#include "game/chests/ThreeChestStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"
#include "sound/SoundsManager.h"

COMPONENT(ThreeChestWindow)
STARTS_WITH(Play, ThreeChestWindow::OfferAfterNewBenches())

namespace {

constexpr double kSecondsUntilExit = 3, kSecondsBetweenCards = 0.3;

bool IsAdSkipped() { return PlayerUserStorage::Get().IsAdSkipped(); }

// The cat says so when it holds a card, and when all are open.
void Meow(std::string_view movement) {
  auto& sounds = SoundsManager::Get();
  if (movement == "end_idle") return sounds.PlayOneShotUI(AudioClips::CAT_MEOW_HAPPY);
  if (movement.ends_with("_idle")) sounds.PlayOneShotUI(AudioClips::CAT_MEOW_EXCITED);
}

}  // namespace

void ThreeChestWindow::OfferAfterNewBenches() {
  struct Offers : Subscriber {
    Offers() {
      LevelNews::Get().benchInstalled.Subscribe(
          this, [](Bench& bench) { Show(bench.Data().threeChestId, WindowPriority::FromClick); });
    }
  };
  Run::Get<Offers>();
}

void ThreeChestWindow::Show(int threeChestId, WindowPriority priority) {
  auto* data = ThreeChestStorage::Get().GetObjectByID(threeChestId);
  if (!data || FeaturesDisablingStorage::Get().ThreeChestsAreDisabled() || IsOpenOrLoading()) return;
  if (IsAdSkipped() && !RandomHelper::IsChanceTriggered(data->chance)) return;
  if (!OpenAtOnce(priority, [&](auto& window) { window._data = data; })) return;
  auto& sounds = SoundsManager::Get();
  sounds.PlayLoopingSoundUI(AudioClips::SHINING_LOOP, 1);
  sounds.PlayOneShotUI(AudioClips::GIFT_POPUP_APPEARANCE);
}

void ThreeChestWindow::PreInit() {
  GameWindow::PreInit();
  for (auto& card : chests) card->Init(*_data);
  closedCards = chests.size();
  if (IsAdSkipped()) {
    ShowHint(takeAllGO, "takeAllGO_idle");
  } else {
    ShowHint(takeOneGO);
  }
  InitAdButton();
  // He wants the others, too.
  adButton->Owner().Find<Button>()->clicked.Subscribe(this, [this] { closing.Stop(); });
  cat->FindBelow<Puppet>()->GetAnimator().stateEntered.Subscribe(this, Meow);
  PlayCat("idle_start", "");
  SoundsManager::Get().PlayOneShotUI(AudioClips::CAT_MEOW_NEUTRAL);
}

void ThreeChestWindow::InitAdButton() {
  adButton->Init(this, [this] { ClickOther(); }, {.placement = "three_chest_window"});
}
void ThreeChestWindow::OnBecomeTopWindowAgain() {
  GameWindow::OnBecomeTopWindowAgain();
  InitAdButton();
}

void ThreeChestWindow::ShowHint(const Ref<Element>& hint, std::string_view trigger) {
  for (auto& other : {takeOneGO, takeAllGO, takeOtherGO, youTakeAll, clickToExitGO})
    other->SetActive(other == hint);
  if (!trigger.empty()) animator->SetTrigger(trigger);
}

void ThreeChestWindow::PlayCat(const std::string& movement, const std::string& then) {
  auto& figure = cat->FindBelow<Puppet>()->GetAnimator();
  figure.Play(movement);
  if (!then.empty()) figure.Queue(then);
}

void ThreeChestWindow::SetButtonsInteractable(bool value) {
  for (auto& button : _interactableButtons) button->isInteractable = value;
}

void ThreeChestWindow::EnableHide() {
  SetButtonsInteractable(true);
  _canHide = true;
}

void ThreeChestWindow::Click(ChestThreeChestWindowButton& card) {
  static const std::string kSides[] = {"left", "center", "right"};
  SetButtonsInteractable(false);
  --closedCards;
  if (IsAdSkipped()) {
    PlayCat("touch_center_end", "idle_start");
    if (!std::exchange(_corutineStarted, true)) StartRoutine(TakeAll());
    return;
  }
  for (size_t i = 0; i < chests.size(); ++i) {
    if (chests[i] == Ref(&card)) {
      side = kSides[std::min<size_t>(i, 2)];
      card.OnCardShown.Subscribe(this, [this] { SetButtonsInteractable(true); });
    } else {
      chests[i]->SetUnClickable();
    }
  }
  PlayCat("touch_" + side, "touch_" + side + "_idle");
  SoundsManager::Get().PlayOneShotUI(AudioClips::CAT_MEOW_HIT);
  ShowHint(takeOtherGO, "takeOtherGO_show");
  exitWait = StartRoutine(AllowExit(true));
}

Routine<> ThreeChestWindow::AllowExit(bool showHint) {
  co_await Seconds(kSecondsUntilExit);
  _canHide = true;
  clickToExitGO->SetActive(showHint);
}

Routine<> ThreeChestWindow::TakeAll() {
  adButton->Owner().SetActive(false);
  chests.back()->OnCardShown.Subscribe(this, [this] { EnableHide(); });
  for (auto& card : chests) {
    if (card != chests.front()) co_await Seconds(kSecondsBetweenCards);
    card->Click(true);
  }
  ShowHint(youTakeAll, "youTakeAll_show");
  for (auto& card : chests) card->RecalculateSkipTime();
}

// The advertisement was watched. Even if the window went with its level meanwhile, the cards are the
// player's.
void ThreeChestWindow::ClickOther() {
  for (; !IsAlive() && closedCards > 0; --closedCards) GiftCards::Open(*_data);
  if (!IsAlive()) return;
  closing.Stop();
  ChestThreeChestWindowButton* last = nullptr;
  for (auto& card : chests) {
    if (!card->Clicked()) last = &*card;
  }
  if (!last) return;
  SetButtonsInteractable(false);
  _canHide = false;
  exitWait.Stop();
  exitWait = StartRoutine(AllowExit(false));
  PlayCat(side.empty() ? "idle_start" : "touch_" + side + "_end", "end_idle");
  last->OnCardShown.Subscribe(this, [this] { EnableHide(); });
  for (auto& card : chests) card->Click(true);
  ShowHint(youTakeAll, "youTakeAll_show");
  adButton->Owner().SetActive(false);
}

void ThreeChestWindow::TryHide() {
  bool hasChosen = std::ranges::any_of(chests, [](auto& card) { return card->Clicked(); });
  if (hasChosen && !closing.IsRunning()) closing = StartRoutine(HideWhenAllowed());
}

Routine<> ThreeChestWindow::HideWhenAllowed() {
  co_await Until([this] { return _canHide; });
  Hide();
}

void ThreeChestWindow::OnHide() {
  SoundsManager::Get().StopLoopingSoundUI(AudioClips::SHINING_LOOP, 1);
  GameWindow::OnHide();
}
