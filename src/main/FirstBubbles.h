// Until benches have their bubble: a tap on a bench buys its next level.
#pragma once
#include "engine/objects/Component.h"

class FirstBubbles : public Component {
 public:
  void OnCreate() override;
};
