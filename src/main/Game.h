// The whole game but for its window: the program and the stories in tests run the same.
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"

class Game {
 public:
  Game();  // opens the first restaurant; frames do the rest

  bool IsLevelShown() const { return isLevelShown; }

 private:
  void OpenLevel(const std::string& address);
  bool isLevelShown = false;
};
