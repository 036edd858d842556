#include "engine/tasks/Application.h"

#include "engine/tasks/Loop.h"

void Application::SetFocus(bool focus) {
  if (std::exchange(hasFocus, focus) != focus) focusChanged.Raise(focus);
}

void Application::SetPaused(bool paused) {
  if (std::exchange(isPaused, paused) != paused) pauseChanged.Raise(paused);
}

void Application::Quit() {
  if (std::exchange(isQuitting, true)) return;
  quitting.Raise();
  Loop::CancelExitToken();
}
