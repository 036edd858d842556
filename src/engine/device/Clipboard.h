// The system's clipboard; without a display, one of the game's own.
#pragma once
#include <string>

class Clipboard {
 public:
  std::string Text() const;
  void SetText(const std::string& text);

 private:
  std::string own;
};
