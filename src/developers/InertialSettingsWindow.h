#pragma once
#include "engine/ui/TextField.h"
#include "ui/GameWindow.h"

// For developers: how the camera glides on after a drag.
class InertialSettingsWindow : public GameWindow<InertialSettingsWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }
  void OnHide() override;
  FIELDS(inertionTime, deltaStop, maxSpeed, minBoundForce)

 private:
  void PreInit() override;
  template <class F>
  void ForEach(F action);

  Ref<TextField> inertionTime, deltaStop, maxSpeed, minBoundForce;
};
