// Explain something in pictures with a text each.
#pragma once
#include <array>

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

struct InfoStep {
  std::string sprite;
  int locale = 0;
};

class ThreeStepInfoWindow : public GameWindow<ThreeStepInfoWindow> {
 public:
  // Another template with the same elements may take the place of its own. Ends when the pictures are there.
  static Task<> Show(int titleLocale, std::array<InfoStep, 3> steps, std::function<void()> onHideAction,
                     WindowPriority priority, std::string templateName = "");
  FIELDS(title, firstImage, firstText, secondImage, secondText, thirdImage, thirdText)

 private:
  void OnHide() override;

  Ref<Text> title, firstText, secondText, thirdText;
  Ref<Picture> firstImage, secondImage, thirdImage;
  std::function<void()> onHideAction;
};

class FourStepInfoWindow : public GameWindow<FourStepInfoWindow> {
 public:
  static Task<> ShowAsync(int titleLocale, std::array<InfoStep, 4> steps, std::function<void()> onHideAction,
                          WindowPriority priority);
  FIELDS(title, firstImage, firstText, secondImage, secondText, thirdImage, thirdText, fourthImage,
         fourthText)

 private:
  void OnHide() override;

  Ref<Text> title, firstText, secondText, thirdText, fourthText;
  Ref<Picture> firstImage, secondImage, thirdImage, fourthImage;
  std::function<void()> _onHideAction;
};
