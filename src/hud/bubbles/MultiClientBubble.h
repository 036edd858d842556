// What the people in a car wait for: up to four kinds of dishes.
#pragma once
#include "hud/TextImgPair.h"
#include "hud/bubbles/BaseBubble.h"

class CarCustomer;

class MultiClientBubble : public BaseBubble {
 public:
  static void Show(CarCustomer& car);

  void SetPosition() override;  // never beyond the sides of the screen

  std::vector<Ref<TextImgPair>> bubles;  // as the car's orders
  std::vector<Ref<Element>> _hotIcons;
  FIELDS(bubles, _hotIcons)

 private:
  void Init(CarCustomer& car);
  void UpdateCount();

  Ref<CarCustomer> car;
};
