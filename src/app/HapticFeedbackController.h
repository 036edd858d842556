#pragma once

enum class VibrateStyle { Heavy, Medium, Light, Rigid, Soft, Error, Success, Warning };

namespace HapticFeedbackController {

// Lets the device shake, unless the player has switched that off or it has just shaken.
void Vibrate(VibrateStyle style, bool ignoreDelay);

}  // namespace HapticFeedbackController
