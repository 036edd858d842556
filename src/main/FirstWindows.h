// The windows of the dock, opened and closed as they will be by their own classes. Until those exist they
// show the samples of their templates.
#pragma once
#include <string>

#include "engine/ui/Element.h"

class FirstWindows : public Component {
 public:
  void Connect(Element& hud);

 private:
  Routine<> Show(std::string window);
  Ref<Element> open;
};
