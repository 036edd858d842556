// Lets a finger set the value of a bar with a knob.
#pragma once
#include "engine/base/Observable.h"
#include "engine/input/Touch.h"
#include "engine/ui/Bar.h"

class Slider : public Component {
 public:
  float least = 0, most = 1;
  FIELDS(least, most)

  Observable<float> value;  // begins where the template put the bar

  void OnCreate() override;

 private:
  void Follow(const Touch& touch);
  Ref<Bar> bar;
};
