#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "ui/GameWindow.h"

// A letter to the support. The game's log goes with it.
class SupportWindow : public GameWindow<SupportWindow> {
 public:
  static Task<> Show(WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  bool canCloseWindowByEsc() const override { return !IsInputValidatable(); }  // only the button asks first

  FIELDS(contentTransform, mailInputField, descriptionInputField, symbolsCountText, sendButton,
         sendButtonImage, sendLabel, spinner, contentAnimationHeight, animationDuration,
         descriptionInLimitColor, descriptionExceededColor, validatableButtonColor, nonValidatableButtonColor)
  OPERATIONS(Close)

 private:
  void PreInit() override;
  void Close();
  Task<> Send();
  void ShowState();
  void Lift(float height);
  bool IsInputValidatable() const;

  Ref<Element> contentTransform;
  Ref<TextField> mailInputField, descriptionInputField;
  Ref<Text> symbolsCountText;
  Ref<Button> sendButton;
  Ref<Picture> sendButtonImage;
  Ref<Element> sendLabel, spinner;
  float contentAnimationHeight = 0, animationDuration = 0;  // how far the form rises above the keyboard
  Colour descriptionInLimitColor, descriptionExceededColor, validatableButtonColor, nonValidatableButtonColor;
  bool isSending = false;
  Tween _tween;
};
