#pragma once
#include "engine/objects/Scene.h"

// Covers the game while the device has no network.
class InternetController : public Component, public Published<InternetController> {
 public:
  Event<bool> OnInternetState;

  void Launch();
  bool IsInternetActive() const { return isInternetActive; }

 private:
  Routine<> Watch();
  void Change();
  bool isInternetActive = false;
};
