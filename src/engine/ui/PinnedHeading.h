// For a heading that lies over the upper edge of a list and looks like the list's first row: while a finger
// pulls the list down, it comes along, so that only one of them is seen.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/ScrollView.h"

class PinnedHeading : public Component {
 public:
  Ref<Element> heading;
  Ref<ScrollView> list;
  FIELDS(heading, list)

  void OnCreate() override;
};
