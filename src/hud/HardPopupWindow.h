// What was in the parcel of a new bench: the player's for an advertisement, if he doesn't wait too long.
#pragma once
#include "advertising/AdButton.h"
#include "engine/ui/Bar.h"
#include "ui/GameWindow.h"

class HardPopupWindow : public GameWindow<HardPopupWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(_count, _icon, _adButton, _slider)

 private:
  void PreInit() override;
  Routine<> CountDown();
  void AdReward();

  Ref<Text> _count;
  Ref<Element> _icon;
  Ref<AdButton> _adButton;
  Ref<Bar> _slider;
};
