#pragma once
#include "ui/GameWindow.h"

// A story in pictures that fills the screen. It goes on by itself; a tap hurries it.
class BaseComicsWindow : public BaseWindow {
 public:
  WindowType windowType() const override { return WindowType::FullScreen; }
  bool canCloseWindowByEsc() const override { return false; }

  SHARED_FIELDS(BaseWindow, continueGo, _comicsAnimator)
  SHARED_OPERATIONS(BaseWindow, Click)

 protected:
  virtual int MaxFrameCount() const = 0;
  virtual Routine<> Controller() = 0;  // tells the story
  virtual void Click();

  void Init() override;

  Ref<Element> continueGo;
  Ref<Animator> _comicsAnimator;  // of the pictures
  int currentFrameIndex = 0;
};

// One picture after another.
class FullScreenComicsWindow : public BaseComicsWindow {
 public:
  SHARED_FIELDS(BaseComicsWindow, _frames, _timeBetweenFrames)
  SHARED_OPERATIONS(BaseComicsWindow, FrameEnded)

 protected:
  int MaxFrameCount() const override { return int(_frames.size()); }
  Routine<> Controller() override;
  void Click() override;
  void PreInit() override;

 private:
  void FrameEnded();  // the picture is there; time to look at it
  Routine<> WaitForNextFrame();

  std::vector<Ref<Element>> _frames;
  std::vector<float> _timeBetweenFrames;  // seconds, for each picture
  RoutineHandle pause;
};
