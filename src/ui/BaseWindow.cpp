#include "ui/BaseWindow.h"

#include "engine/input/Touches.h"
#include "engine/tasks/Loop.h"
#include "sound/SoundsManager.h"
#include "ui/WindowController.h"

using enum WindowState;

void BaseWindow::OnShow() {
  Owner().SetParent(WindowController::Get().Layer());
  PreInit();
  if (!IsAlive()) return;  // it had nothing to show
  Touches::Get().hasMultiTouch = HasMultiTouch();
  if (animator) {
    state = Showing;
    animator->SetTrigger("Open");
  } else {
    OnShowAnimationEnd();
  }
  if (SoundsWhenOpening()) SoundsManager::Get().PlayOneShotUI(AudioClips::WINDOW_OPEN);
}

// A moment of the one motion may come after the other was asked for, in the same frame.
void BaseWindow::OnShowAnimationEnd() {
  if (state == Hiding) return;
  state = Showed;
  Init();
}

void BaseWindow::PreInit() { OnPreInit.Raise(); }

void BaseWindow::Hide() {
  if (state == Hiding) return;
  if (animator && state != Hided) {
    state = Hiding;
    ElementOf(*this).isInteractable = false;  // or further taps are paid, or pay, again
    animator->SetTrigger("Close");
  } else {
    OnHide();
  }
  if (SoundsWhenClosing()) SoundsManager::Get().PlayOneShotUI(AudioClips::WINDOW_CLOSE);
}

Task<> BaseWindow::HideAsync() {
  Hide();
  co_await Until([this] { return state == Hided; });
}

void BaseWindow::OnHideAnimationEnd() {
  if (state != Showing) OnHide();
}

void BaseWindow::ReturnWhileHiding() {
  if (state != Hiding) return;
  state = Showing;
  ElementOf(*this).isInteractable = true;
  animator->SetTrigger("Open");
}

void BaseWindow::OnHide() {
  state = Hided;
  Touches::Get().hasMultiTouch = true;
  WindowController::Get().HideWindow(*this, CallOnBecomeTopWindowAgain());
  if (!Owner().IsBeingDestroyed()) Owner().Destroy();
}

// It went with what it stood in, not by itself.
void BaseWindow::OnDestroy() {
  if (state != Hided) OnHide();
}

void BaseWindow::OnBecomeTopWindowAgain() {
  Touches::Get().hasMultiTouch = HasMultiTouch();
  OnBecomeTopWindowAgainEvent.Raise();
}
