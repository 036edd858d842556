// A switch: a tap turns it on and off. In a ToggleGroup, which stands on an element above, one is on at a
// time.
#pragma once
#include "engine/base/Observable.h"
#include "engine/objects/Component.h"
#include "engine/ui/Element.h"

class ToggleGroup;

class Toggle : public Component {
 public:
  Observable<bool> isOn;
  Ref<Element> on, off;  // each shows in its state
  bool startsOn = false;
  FIELDS(on, off, startsOn)

  void OnCreate() override;

 private:
  Ref<ToggleGroup> group;
};

class ToggleGroup : public Component {
 public:
  bool mayBeNone = false;  // a tap on the one that is on turns it off
  FIELDS(mayBeNone)

  Observable<Ref<Toggle>> chosen;
};
