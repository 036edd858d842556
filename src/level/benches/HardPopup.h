// Gems in the parcel of a new bench: for a while they float over it and want a tap.
#pragma once
#include "engine/objects/SceneObject.h"

class HardPopup : public Component {
 public:
  static HardPopup* Create(SceneObject& bench, Vector3 place);

  float TimeLeft() const;  // the share, from 1 to 0

  void OnFirstFrame() override;
  void OnClick();

 private:
  Routine<> GoLater();
  double began = 0;
};
