// Until the HUD shows them: signs at the benches, what guests order, and the money that they pay. A tap on a
// bench buys its next level.
#pragma once
#include "engine/ui/Element.h"
#include "level/Order.h"

class Manager;

class FirstBubbles : public Component {
 public:
  void OnCreate() override;

 private:
  void ShowSigns(Manager& manager);
  void ShowOrder(Customer& customer);
  Routine<> ShowMoney(double price, Vector3 where);
  Element* AddBubble(std::string_view name, Vector3 point, SceneObject* target = nullptr);
};
