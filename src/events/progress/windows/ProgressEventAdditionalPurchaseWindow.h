#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "ui/GameWindow.h"

// A manager can't learn yet: offers the cards and event tokens that are missing, for gems.
class ProgressEventAdditionalPurchaseWindow : public GameWindow<ProgressEventAdditionalPurchaseWindow> {
 public:
  using Missing = MainProgressEventManagerController::Missing;
  static Task<> ShowAsync(int managerId, Missing missing, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(cardPanel, tokenPanel, cardCountText, tokenCountText, hardCountText, tokenImage, cardIcon)
  OPERATIONS(OnPurchaseClick)

 private:
  void PreInit() override;
  void OnPurchaseClick();

  int managerId = 0;
  Missing missing;

  Ref<Element> cardPanel, tokenPanel;
  Ref<Text> cardCountText, tokenCountText, hardCountText;
  Ref<Picture> tokenImage, cardIcon;
};
