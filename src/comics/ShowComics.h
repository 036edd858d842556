#pragma once
#include "game/restaurants/ComicsWindows.h"
#include "level/LevelWindows.h"

// Tells the stories that the levels ask for.
struct ShowComics : ComicsWindows, StudioComics {
  void ShowComicsWindow(int comicsId) override;
  Task<> ShowAsync(WindowPriority priority) override;
};
