#include <doctest/doctest.h>

#include "app/HapticFeedbackController.h"
#include "engine/base/Run.h"
#include "engine/device/Preferences.h"
#include "engine/device/Vibration.h"
#include "engine/tasks/Loop.h"

TEST_CASE("each style has its length, and its feeling on systems that know such") {
  Run run;
  auto& vibration = Vibration::Get();
  HapticFeedbackController::VibrateAndroid(VibrateStyle::Heavy);
  int pop = vibration.LastMilliseconds();
  for (auto style : {VibrateStyle::Heavy, VibrateStyle::Medium, VibrateStyle::Light, VibrateStyle::Rigid,
                     VibrateStyle::Soft, VibrateStyle::Error, VibrateStyle::Success, VibrateStyle::Warning}) {
    HapticFeedbackController::VibrateAndroid(style);
    CHECK(vibration.LastMilliseconds() == (style <= VibrateStyle::Medium ? pop : 25));
    HapticFeedbackController::VibrateIOS(style);
    CHECK(vibration.LastFeedback() == NameOf(style));
  }
}

TEST_CASE("the device shakes only now and then, and only if the player wants it") {
  Run run;
  auto& vibration = Vibration::Get();
  Loop::Frame(1);
  HapticFeedbackController::Vibrate(VibrateStyle::Success, false);
  CHECK(vibration.LastMilliseconds() == 25);
  Loop::Frame(0.3);
  HapticFeedbackController::Vibrate(VibrateStyle::Medium, false);
  CHECK(vibration.Count() == 1);
  HapticFeedbackController::Vibrate(VibrateStyle::Medium, true);
  CHECK(vibration.Count() == 2);

  Loop::Frame(0.5);
  Preferences::Get().SetInt("vibration_is_on", 0);
  HapticFeedbackController::Vibrate(VibrateStyle::Medium, true);
  CHECK(vibration.Count() == 2);
  Preferences::Get().SetInt("vibration_is_on", 1);
  HapticFeedbackController::Vibrate(VibrateStyle::Medium, false);
  CHECK(vibration.Count() == 3);
}
