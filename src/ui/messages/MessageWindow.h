#pragma once
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// A message with two answers. All three texts are shown as they are given.
class MessageWindow : public GameWindow<MessageWindow> {
 public:
  static void Show(std::string mainText, std::string leftText, std::string rightText,
                   std::function<void()> left, std::function<void()> right, WindowPriority priority);

  bool canCloseWindowByEsc() const override { return false; }

  FIELDS(_description, _leftButton, _rightButton)
  OPERATIONS(LeftButtonClick, RightButtonClick)

 private:
  void LeftButtonClick() { Answer(_leftButtonClick); }
  void RightButtonClick() { Answer(_rightButtonClick); }
  void Answer(std::function<void()>& action);

  Ref<Text> _description, _leftButton, _rightButton;
  std::function<void()> _leftButtonClick, _rightButtonClick;
};
