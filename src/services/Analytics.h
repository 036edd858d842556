// Counts what players do in the game. Nobody hears whether an event arrives.
#pragma once
#include "services/NamedValue.h"
#include "services/Outcome.h"

class Analytics {
 public:
  static Analytics& Get();
  virtual ~Analytics() = default;

  virtual Task<Outcome<>> Start() = 0;  // fails where the device lacks what the service needs
  virtual bool IsReady() const = 0;     // it has started
  virtual void SetUserId(std::string id) = 0;
  virtual void Send(std::string event, NamedValues values = {}) = 0;
};
