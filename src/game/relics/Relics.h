#pragma once
#include "engine/base/Upward.h"

struct RelicData;

struct RelicLessons : Upward<RelicLessons> {
  // The tutorial has come so far that the player can buy relics, or this one.
  virtual bool NeedShowRelicFooter(const RelicData* = nullptr) { return true; }
  virtual bool CanShowRelicTabs() { return true; }  // uniforms are no news to him
};
