#pragma once
#include "comics/BaseComicsWindow.h"

// The story of an event, on one page whose pictures move one after another. Where the event has a story mode,
// this is explained afterwards.
class StudioComicsWindow : public GameWindow<StudioComicsWindow, BaseComicsWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }
  void OnHide() override;

  FIELDS(firstAnim, secondAnim, thirdAnim, firstAnimCanvasGroup, secondAnimCanvasGroup, thirdAnimCanvasGroup,
         firstSkeletonCanvasGroup, secondSkeletonCanvasGroup, thirdSkeletonCanvasGroup, firstAnimName,
         secondAnimName, thirdAnimName)

 private:
  struct Panel {
    Ref<Animator> anim;
    Ref<Element> canvasGroup, skeletonCanvasGroup;
    std::string name;
  };
  std::array<Panel, 3> Panels() const;
  int MaxFrameCount() const override { return 3; }
  void PreInit() override;
  Routine<> Controller() override;

  Ref<Animator> firstAnim, secondAnim, thirdAnim;
  Ref<Element> firstAnimCanvasGroup, secondAnimCanvasGroup, thirdAnimCanvasGroup;
  Ref<Element> firstSkeletonCanvasGroup, secondSkeletonCanvasGroup, thirdSkeletonCanvasGroup;
  std::string firstAnimName, secondAnimName, thirdAnimName;
};
