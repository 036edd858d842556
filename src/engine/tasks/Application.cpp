#include "engine/tasks/Application.h"

#include "engine/tasks/Loop.h"

void Application::SetFocus(bool focus) { Change(windowHasFocus, focus); }
void Application::SetCovered(bool covered) { Change(isCovered, covered); }

void Application::Change(bool& what, bool value) {
  bool before = HasFocus();
  what = value;
  if (HasFocus() != before) focusChanged.Raise(HasFocus());
}

void Application::SetPaused(bool paused) {
  if (std::exchange(isPaused, paused) == paused) return;
  Time::SetPaused(paused);
  pauseChanged.Raise(paused);
}

void Application::Close() {
  if (!closing.HasSubscribers()) return Quit();
  isClosing = true;
  SetPaused(true);
  closing.Raise();
}

void Application::Quit() {
  if (std::exchange(isQuitting, true)) return;
  quitting.Raise();
  Loop::CancelExitToken();
}

void Application::Restart() {
  if (!isQuitting) isRestarting = true;
  Quit();
}
