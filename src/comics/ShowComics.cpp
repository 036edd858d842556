#include "comics/ShowComics.h"

#include "comics/StoryComics.h"
#include "comics/StudioComicsWindow.h"
#include "game/base/StartsWith.h"

STARTS_WITH(Game, Run::Get<ShowComics>())

void ShowComics::ShowComicsWindow(int comicsId) {
  using enum WindowPriority;
  switch (comicsId) {
    case 1:
      return StartComicsWindow::Show(FromClick).Forget();
    case 2:
      return SecondComicsWindow::ShowAsync(FromClick).Forget();
    case 3:
      return Comics3Window::ShowAsync(FromClick).Forget();
    case 4:
      return Comics4Window::ShowAsync(FromClick).Forget();
  }
}

Task<> ShowComics::ShowStudioComics() { return StudioComicsWindow::ShowAsync(WindowPriority::First); }
