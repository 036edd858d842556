#include "app/HapticFeedbackController.h"

#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/device/Preferences.h"
#include "engine/device/Vibration.h"
#include "game/base/StartsWith.h"

STARTS_WITH(Play, HapticFeedbackController::Init())

static constexpr double kDelay = 0.4;
static constexpr int kLightMilliseconds = 25;

struct LastVibration {
  double time = 0;
};

void HapticFeedbackController::Init() { Vibration::Get(); }

void HapticFeedbackController::Vibrate(VibrateStyle style, bool ignoreDelay) {
  auto& last = Run::Get<LastVibration>();
  if (!ignoreDelay && Time::Now() - last.time < kDelay) return;
  if (!Vibration::Get().isThere || Preferences::Get().GetInt(VIBRATION_KEY, 1) != 1) return;
  last.time = Time::Now();
  VibrateAndroid(style);
}

void HapticFeedbackController::VibrateAndroid(VibrateStyle style) {
  auto& vibration = Vibration::Get();
  if (style == VibrateStyle::Heavy || style == VibrateStyle::Medium) {
    vibration.Pop();
  } else {
    vibration.Shake(kLightMilliseconds);
  }
}

void HapticFeedbackController::VibrateIOS(VibrateStyle style) {
  auto& vibration = Vibration::Get();
  if (style <= VibrateStyle::Soft) {
    vibration.Give(ImpactFeedback(style));
  } else {
    vibration.Give(NotificationFeedback(int(style) - int(VibrateStyle::Error)));
  }
}
