#pragma once
#include "engine/base/Upward.h"

struct Banners : Upward<Banners> {
  virtual void Init() {}
};
