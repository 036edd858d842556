// Tells in words what covers the game, where no system shows it.
#pragma once
#include "engine/ui/Element.h"

class OutsidePage : public Component {
 public:
  FIELDS(page, words)
  void OnLateFrame() override;

 private:
  Ref<Element> page;
  Ref<class Text> words;
};
