// Three gift cards after a new bench: the player takes one, a video opens the other two. Players who bought
// their way out of advertisements get all three, but seldomer.
#pragma once
#include "advertising/AdButton.h"
#include "engine/ui/Puppet.h"
#include "equipment/chests/ChestThreeChestWindowButton.h"
#include "ui/GameWindow.h"

class ThreeChestWindow : public GameWindow<ThreeChestWindow> {
 public:
  static void OfferAfterNewBenches();  // from now on
  static void Show(int threeChestId, WindowPriority priority);

  void Click(ChestThreeChestWindowButton& card);  // the player's choice has opened
  void TryHide();                                 // as soon as the cards are open
  void OnBecomeTopWindowAgain() override;
  void OnHide() override;
  WindowType windowType() const override { return WindowType::FullScreen; }
  bool SilencesLevel() const override { return true; }
  bool canCloseWindowByEsc() const override { return false; }

  FIELDS(takeOneGO, takeAllGO, takeOtherGO, youTakeAll, clickToExitGO, adButton, cat, _interactableButtons,
         chests)
  OPERATIONS(TryHide)

 private:
  void PreInit() override;
  void InitAdButton();
  void ShowHint(const Ref<Element>& hint, std::string_view trigger = {});
  void SetButtonsInteractable(bool value);
  void EnableHide();
  void ClickOther();
  Routine<> TakeAll();
  Routine<> AllowExit(bool showHint);
  Routine<> HideWhenAllowed();
  void PlayCat(const std::string& movement, const std::string& then);

  Ref<Element> takeOneGO, takeAllGO, takeOtherGO, youTakeAll, clickToExitGO;
  Ref<AdButton> adButton;
  Ref<Element> cat;
  std::vector<Ref<Element>> _interactableButtons;
  std::vector<Ref<ChestThreeChestWindowButton>> chests;

  const ThreeChestData* _data = nullptr;
  std::string side;  // of the chosen card, as the cat reaches for it
  size_t closedCards = 0;
  RoutineHandle exitWait, closing;
  bool _corutineStarted = false, _canHide = false;
};
