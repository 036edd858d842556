// Keeps the text beside it in the player's language. Templates add one to every text with a number. What a
// class writes there later stays, until the language changes.
#pragma once
#include "engine/objects/Component.h"

class LocaliztionLabel : public Component {
 public:
  int id = 0;  // of the text
  FIELDS(id)

  static Event<>& switchLang();  // for all that shows texts without a label
  static void SwitchLang();      // the player's language is another one: all texts change

  void Init();

  void OnCreate() override;
};
