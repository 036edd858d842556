#pragma once
#include "engine/base/Upward.h"

struct RelicWindows : Upward<RelicWindows> {
  virtual void ResetRelicWindowOpenedTime() {}  // the relic button may show its pin again
  virtual bool IsRelicWindowOpen() { return false; }
  virtual void UpdateView() {}                          // of an open one: a relic has become the player's
  virtual bool IsStaffSkinsTabOpen() { return false; }  // the uniforms' shop
};
