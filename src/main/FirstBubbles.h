// Until the HUD shows them: signs at the benches and what guests order. A tap on a bench buys its next level.
#pragma once
#include "engine/ui/Element.h"

class Customer;
class Manager;

class FirstBubbles : public Component {
 public:
  void OnCreate() override;

 private:
  void ShowSigns(Manager& manager);
  void ShowOrder(Customer& customer);
  Element* AddBubble(std::string_view name, Vector3 point, SceneObject* target = nullptr);
};
