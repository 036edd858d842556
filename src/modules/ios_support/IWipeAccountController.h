#pragma once
#include "engine/tasks/Task.h"

struct IWipeAccountController {
  virtual ~IWipeAccountController() = default;
  virtual Task<> WipeAccount() = 0;  // ends when the backend has confirmed it
};
