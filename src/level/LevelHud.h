// What the level controller asks of the HUD.
#pragma once
#include "engine/base/Upward.h"
#include "engine/tasks/Task.h"

struct LevelHud : Upward<LevelHud> {
  virtual void EnableView() {}  // can be seen and touched, whatever had hidden it
  virtual void DisableView() {}

  // In the order of a change of levels
  virtual void SetPopupLayersActive(bool) {}  // those with the bubbles
  virtual void ClearBubbles() {}
  virtual void DisposeView() {}                            // its level goes
  virtual Task<> UpdateView() { return CompletedTask(); }  // as the city of Level::Get() has it
  virtual void InitHudView() {}                            // the new level stands as the player left it
};
