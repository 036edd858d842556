#pragma once
#include "engine/base/Run.h"
#include "engine/objects/Component.h"

// Timers and counters all over the game follow its ticks.
class Ticker : public Component {
 public:
  static Event<>& OnTick() { return Run::Get<Ticks>().everySecond; }
  static Event<>& On10STick() { return Run::Get<Ticks>().everyTenSeconds; }

  void OnCreate() override;

 private:
  struct Ticks {
    Event<> everySecond, everyTenSeconds;
  };
};
