#pragma once
#include "engine/objects/Component.h"

// Lets the camera at its object see the same width of the world on every phone.
class CameraSizeController : public Component {
 public:
  float minSize = 5.5f;  // half the height that it sees at least
  FIELDS(minSize)

  void OnCreate() override { OnFrame(); }
  void OnFrame() override;
};
