#pragma once
#include "modules/Facade.h"

struct IExampleModuleTools : Facade<IExampleModuleTools> {
  virtual void Process() = 0;  // logs who controls the windows
};
