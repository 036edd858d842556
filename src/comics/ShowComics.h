#pragma once
#include "game/level/ComicsWindows.h"

// Tells the stories that the levels ask for.
struct ShowComics : ComicsWindows {
  void ShowComicsWindow(int comicsId) override;
  Task<> ShowStudioComics() override;
};
