#pragma once
#include "engine/animation/Animator.h"
#include "engine/tasks/Signal.h"
#include "engine/ui/Element.h"

// The way to a restaurant: where it begins, its steps, and the pin that shows where the player is.
class MapRoute : public Component {
 public:
  Task<> GoToNextLevel();  // draws the way; ends with its clip, as the others do
  Task<> ShowPinAnimation();

  void Hide() { _canvasGroup->alpha = 0; }
  void HidePin() { _pin->alpha = 0; }
  void SetPointEnabled(bool enabled) { _point->SetActive(enabled); }

  FIELDS(_animator, _canvasGroup, _point, _pin)
  OPERATIONS(ShowPin, Show, SetPointEnabled, AnimationEnd, ShowPinAnimationEnd)

 private:
  void ShowPin();
  void Show();
  void AnimationEnd();
  void ShowPinAnimationEnd() { OnShowPinAnimationEnd.Send(); }

  Ref<Animator> _animator;
  Ref<Element> _canvasGroup, _point, _pin;
  Signal<> OnAnimationEnd, OnShowPinAnimationEnd;
};

// Takes the player to the next city.
class MapCar : public Component {
 public:
  Task<> GoToNextCity();

  FIELDS(_animator)
  OPERATIONS(AnimationEnd)

 private:
  void AnimationEnd() { OnAnimationEnd.Send(); }

  Ref<Animator> _animator;
  Signal<> OnAnimationEnd;
};
