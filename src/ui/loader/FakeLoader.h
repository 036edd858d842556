#pragma once
#include "engine/objects/Scene.h"

// The very first picture, before anything else can be loaded. It looks like the loader.
class FakeLoader : public Component, public Published<FakeLoader> {
 public:
  static void Show();
  void Hide();  // the loader, which opens now, fades in below it

 private:
  Routine<> GoWhenCovered();
};
