// Shows one of three things.
#pragma once
#include "engine/ui/Element.h"

class ThreeStateGO : public Component {
 public:
  void SetFirstStateOn() { Show(firstState); }
  void SetSecondStateOn() { Show(secondState); }
  void SetThirdStateOn() { Show(thirdState); }

  Ref<Element> firstState, secondState, thirdState;
  FIELDS(firstState, secondState, thirdState)

 private:
  void Show(const Ref<Element>& shown) {
    for (auto& state : {firstState, secondState, thirdState}) state->SetActive(state == shown);
  }
};
