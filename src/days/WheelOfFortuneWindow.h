// The wheel of fortune: turns for a free spin or a video, and lets what was won fly home. That is the
// player's before the wheel moves.
#pragma once
#include "advertising/AdButton.h"
#include "days/WheelOfFortuneElement.h"
#include "game/days/WheelOfFortuneHelper.h"
#include "hud/CurrencyWidget.h"
#include "ui/GameWindow.h"

class WithheldMoney;

class WheelOfFortuneWindow : public GameWindow<WheelOfFortuneWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority);

  WindowType windowType() const override { return WindowType::FullScreen; }
  bool SilencesLevel() const override { return true; }
  bool canCloseWindowByEsc() const override { return _canClose; }
  void OnBecomeTopWindowAgain() override;
  void OnHide() override;

  // For its lesson.
  bool IsRotating() const { return isRotating; }
  Element& GetButton() const { return ElementOf(*_freeSpinButton); }

  FIELDS(_elementPrefab, _pinPrefab, _elementsContainer, _linesContainer, _ring, _pointer, _wheelRotationEase,
         _freeSpinButton, _freeSpinButtonDisabledBackground, _adButton, _adSkipButton, _disableButtons,
         disableButtonEffects, _rotationButtons, _freeSpins, _adSpins, _count, _time, _rotateText,
         _noRotationText, rotationConditionText, _rewardSkipTimeContainer, _rewardSoftWidget, _rewardIcon,
         _rewardTime, _rewardHard, _unavailableTextAnimator, _nextTextAnimator, skip)
  OPERATIONS(RotateWheel, SkipAnimation, AnimateUnavailableText, AnimateNextText)

 private:
  void PreInit() override;
  void InitElements();
  void UpdateView();  // what can be spun now
  void InitAdButton();

  void RotateWheel();
  void RotateForVideo();
  Routine<> Rotation(WheelOfFortuneSpin spin);
  Routine<> Turn(float angle);
  void TurnTo(float angle);
  void SetButtonsEnabled(bool areEnabled);
  void ActivateClosest(float angle);
  void ShowReward(const WheelOfFortuneSpin& spin);
  void SkipAnimation() { _skipClicked = true; }
  void AnimateUnavailableText() { _unavailableTextAnimator->SetTrigger("Click"); }
  void AnimateNextText() { _nextTextAnimator->SetTrigger("Click"); }

  Ref<WheelOfFortuneElement> _elementPrefab;
  Ref<Element> _pinPrefab, _elementsContainer, _linesContainer, _ring, _pointer;
  Curve _wheelRotationEase;  // the share of the way that is left, by the share of the time that is
  Ref<Button> _freeSpinButton;
  Ref<AdButton> _adButton;
  std::vector<Ref<Element>> _disableButtons, disableButtonEffects;
  Ref<Element> _freeSpinButtonDisabledBackground, _adSkipButton, _rotationButtons, _freeSpins, _adSpins, skip;
  Ref<Text> _count, _time, rotationConditionText, _rewardTime, _rewardHard;
  Ref<Element> _rotateText, _noRotationText, _rewardSkipTimeContainer;
  Ref<CurrencyWidget> _rewardSoftWidget;
  Ref<Picture> _rewardIcon;
  Ref<Animator> _unavailableTextAnimator, _nextTextAnimator;

  std::vector<Ref<WheelOfFortuneElement>> _allElements;
  std::vector<Ref<Element>> _allPins;
  float _elementAngle = 0;
  bool isRotating = false, _canClose = true, _skipClicked = false;
};
