#include "comics/StudioComicsWindow.h"

#include <fmt/format.h>

#include "engine/tasks/Loop.h"
#include "game/restaurants/EventScheduleController.h"
#include "ui/messages/StepsInfoWindow.h"

COMPONENT(StudioComicsWindow)

std::array<StudioComicsWindow::Panel, 3> StudioComicsWindow::Panels() const {
  return {{{firstAnim, firstAnimCanvasGroup, firstSkeletonCanvasGroup, firstAnimName},
           {secondAnim, secondAnimCanvasGroup, secondSkeletonCanvasGroup, secondAnimName},
           {thirdAnim, thirdAnimCanvasGroup, thirdSkeletonCanvasGroup, thirdAnimName}}};
}

void StudioComicsWindow::PreInit() {
  GameWindow::PreInit();
  continueGo->SetActive(false);
  for (auto& panel : Panels()) panel.canvasGroup->alpha = panel.skeletonCanvasGroup->alpha = 0;
}

Routine<> StudioComicsWindow::Controller() {
  int number = 0;
  for (auto& panel : Panels()) {
    currentFrameIndex = number++;
    panel.canvasGroup->alpha = panel.skeletonCanvasGroup->alpha = 1;
    _comicsAnimator->SetTrigger(fmt::format("fr{}", number));
    bool hasEnded = false;
    auto end = panel.anim->stateEnded.Subscribe([&](auto) { hasEnded = true; });
    panel.anim->Play(panel.name);
    co_await Until([&] { return hasEnded || currentFrameIndex >= number; });
    if (!hasEnded) panel.anim->speed = 1000;  // a tap hurries it to its end
  }
  currentFrameIndex = number;
  continueGo->SetActive(true);
  _comicsAnimator->SetTrigger("tap");
}

void StudioComicsWindow::OnHide() {
  GameWindow::OnHide();
  if (!EventScheduleController::Get().IsStoryMod()) return;
  FourStepInfoWindow::ShowAsync(750,
                                {InfoStep{"storymod_tutorial_01", 751},
                                 {"storymod_tutorial_02", 1249},
                                 {"storymod_tutorial_03", 753},
                                 {"storymod_tutorial_04", 754}},
                                {}, WindowPriority::FromClick)
      .Forget();
}
