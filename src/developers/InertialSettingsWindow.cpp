#include "developers/InertialSettingsWindow.h"

#include "engine/base/Numbers.h"
#include "level/ClickManager.h"

COMPONENT(InertialSettingsWindow)

template <class F>
void InertialSettingsWindow::ForEach(F action) {
  auto* camera = ClickManager::Get();
  if (!camera) return;
  action(*inertionTime, camera->InertionTime);
  action(*deltaStop, camera->DeltaStop);
  action(*maxSpeed, camera->MaxSpeed);
  action(*minBoundForce, camera->MinBoundForce);
}

void InertialSettingsWindow::PreInit() {
  GameWindow::PreInit();
  ForEach([](TextField& field, float value) { field.SetText(NumberText(value, 3)); });
}

void InertialSettingsWindow::OnHide() {
  ForEach([](TextField& field, float& value) {
    auto written = ParseNumber(field.GetText());
    if (written && std::isfinite(*written)) value = float(*written);
  });
  GameWindow::OnHide();
}
