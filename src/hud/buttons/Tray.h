// Buttons in a bubble that a coaster opens. Closed, they are only unseen: they keep running, and the coaster
// has a badge while one of them has. As long as none can be used, the coaster is hidden.
#pragma once
#include "engine/ui/Element.h"

class Tray : public Component {
 public:
  bool IsOpen() const { return isOpen; }
  void Click();  // a tap opens it, the next one anywhere outside closes it

  void OnCreate() override;

  FIELDS(content, pin)
  OPERATIONS(Click, Closed)

 private:
  void Show(bool isShown);
  void Closed() { Show(isOpen); }  // it has folded up
  void Refresh();

  Ref<Element> content, pin;
  bool isOpen = false;
};
