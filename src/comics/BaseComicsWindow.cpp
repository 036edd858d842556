#include "comics/BaseComicsWindow.h"

#include <fmt/format.h>

#include "engine/tasks/Loop.h"

void BaseComicsWindow::Init() {
  BaseWindow::Init();
  StartRoutine(Controller());
}

void BaseComicsWindow::Click() {
  if (currentFrameIndex >= MaxFrameCount()) return Hide();
  ++currentFrameIndex;
}

void FullScreenComicsWindow::PreInit() {
  BaseComicsWindow::PreInit();
  for (auto& frame : _frames) frame->SetActive(false);
}

Routine<> FullScreenComicsWindow::Controller() {
  for (int next = 1; next <= MaxFrameCount(); ++next) {
    for (auto& frame : _frames) frame->SetActive(frame == _frames[size_t(next - 1)]);
    _comicsAnimator->SetTrigger(fmt::format("Frame_{}", next));
    co_await Until([&] { return currentFrameIndex >= next; });
  }
  _comicsAnimator->SetTrigger("Close");
}

void FullScreenComicsWindow::Click() {
  pause.Stop();
  BaseComicsWindow::Click();
}

void FullScreenComicsWindow::FrameEnded() {
  pause.Stop();
  bool isLast = currentFrameIndex >= MaxFrameCount();  // a quick player is there before the picture
  if (!isLast) pause = StartRoutine(WaitForNextFrame());
}

Routine<> FullScreenComicsWindow::WaitForNextFrame() {
  co_await Seconds(_timeBetweenFrames.at(size_t(currentFrameIndex)));
  ++currentFrameIndex;
}
