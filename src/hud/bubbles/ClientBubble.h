// What a guest waits for, and how many dishes are still to come.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "hud/bubbles/BaseBubble.h"

class Customer;

class ClientBubble : public BaseBubble {
 public:
  static void Show(Customer& customer);

  Ref<Picture> myWish;
  Ref<Text> count;
  Ref<Element> countGO, _hotIcon;
  FIELDS(myWish, count, countGO, _hotIcon)

 private:
  void Init(Customer& customer);
  void UpdateCount();

  Ref<Customer> customer;
};
