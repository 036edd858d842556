#pragma once

enum class VibrateStyle { Heavy, Medium, Light, Rigid, Soft, Error, Success, Warning };

namespace HapticFeedbackController {

inline constexpr const char* VIBRATION_KEY = "vibration_is_on";  // the preference

void Init();  // makes the device ready, so that the first vibration comes at once

// Lets the device shake, unless the player has switched that off or it has just shaken.
void Vibrate(VibrateStyle style, bool ignoreDelay);

// Without asking: by its length, and by its feeling on systems that know such.
void VibrateAndroid(VibrateStyle style);
void VibrateIOS(VibrateStyle style);

}  // namespace HapticFeedbackController
