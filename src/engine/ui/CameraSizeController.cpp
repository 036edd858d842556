#include "engine/ui/CameraSizeController.h"

#include "engine/render/CameraView.h"
#include "engine/ui/ScreenRoot.h"

COMPONENT(CameraSizeController)

void CameraSizeController::OnFrame() {
  constexpr float kSize = 12.5f, kAspect = .45f;  // on a screen of that shape
  Vector2 screen = ScreenRoot::Get().Pixels();
  float size = kAspect / (screen.x / screen.y) * kSize;
  Owner().Find<CameraView>()->height = 2 * std::max(size, minSize);
}
