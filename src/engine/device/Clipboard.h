// The system's clipboard; without a display, one of the game's own.
#pragma once
#include <string>

#include "engine/base/Run.h"

class Clipboard {
 public:
  static Clipboard& Get() { return Run::Get<Clipboard>(); }

  std::string Text() const;
  void SetText(const std::string& text);

 private:
  std::string own;
};
