#include "ui/messages/MessageWindow.h"

COMPONENT(MessageWindow)

void MessageWindow::Show(std::string mainText, std::string leftText, std::string rightText,
                         std::function<void()> left, std::function<void()> right, WindowPriority priority) {
  OpenAtOnce(priority, [&](auto& window) {
    window._description->SetText(mainText);
    window._leftButton->SetText(leftText);
    window._rightButton->SetText(rightText);
    window._leftButtonClick = std::move(left);
    window._rightButtonClick = std::move(right);
  });
}

void MessageWindow::Answer(std::function<void()>& action) {
  Hide();
  if (action) action();
}
