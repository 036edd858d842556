// The windows of the dock, opened and closed as they will be by their own classes. Until those exist they
// show the samples of their templates. What belongs to other features is hidden.
#pragma once
#include <string>

#include "data/neighbours/FeatureStarts.h"
#include "hud/HUDView.h"

class FirstWindows : public Component, public Tutorial {
 public:
  void OnCreate() override;
  void Init() override;

 private:
  void Connect(Element& hud);
  void Open(const char* window);
  Routine<> ShowSample(std::string window);

  Ref<HUDView> connected;
  Ref<Element> open;
};
