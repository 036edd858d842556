// Opens the shop. Its badge says that the day's free chest waits there.
#pragma once
#include "engine/objects/Scene.h"
#include "engine/ui/Picture.h"
#include "hud/buttons/LockedButton.h"

class ShopWindowButton : public Component, public Published<ShopWindowButton> {
 public:
  bool IsPinActive() const { return pin->IsActive(); }
  void OnCreate() override;

  FIELDS(pin, myLockedButton)
  OPERATIONS(Click)

 private:
  void Click();
  void CheckNeedPin();
  bool IsFreeChestWaiting() const;

  Ref<Element> pin;
  Ref<LockedButton> myLockedButton;
};

// Tells of a sale, on the button above or beside the gems. A tap leads to these.
class ShopActionSticker : public Component {
 public:
  void OnCreate() override;

  FIELDS(canvasGroup, icon, isHard)
  OPERATIONS(Click)

 private:
  void UpdateView();
  void Click();

  Ref<Element> canvasGroup;
  Ref<Picture> icon;
  bool isHard = false;  // beside the gems
};
