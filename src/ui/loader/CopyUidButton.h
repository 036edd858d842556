#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

// Shows the start of the player's id on the backend and copies the whole, for letters to the support.
class CopyUidButton : public Component {
 public:
  void OnCreate() override;
  FIELDS(button, copySuccessfully, uidText)

 private:
  Ref<Button> button;
  Ref<Animator> copySuccessfully;
  Ref<Text> uidText;
};
