// Money that guests left on their table. It grows with each tip until the player takes it with a tap.
#pragma once
#include "engine/objects/SceneObject.h"
#include "game/base/Currency.h"

class Tips : public Component {
 public:
  static Tips* Lay(SceneObject& table, Vector3 place);  // null: nothing shows such money

  Event<double> grown;  // by so much

  const Currency& MyCurrency() const { return myCurrency; }
  bool IsTaken() const { return isTaken; }
  void AddCurrency(double value);
  void TakeTips();

 private:
  Currency myCurrency;
  bool isTaken = false;
};
