#pragma once
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Task.h"

// Lets the player change his mind about personal advertising, where the law wants it.
class ConsentButton : public Component {
 public:
  void OnCreate() override;
  OPERATIONS(OnClick)

 private:
  void Show();
  Task<> OnClick();
};
