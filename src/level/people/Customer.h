// A guest: comes, sits down, orders, eats what comes, pays each dish and leaves with the last.
#pragma once
#include <optional>

#include "level/Order.h"
#include "level/people/Person.h"

class Chair;
class Manager;

class Customer : public Person {
 public:
  std::optional<Order> myOrder;  // counts the dishes that are still to come
  Ref<Chair> myChair;
  int look = 0;  // of the spawner's

  void Init(float speed, Manager& manager, const Spot& endPoint, int spawnerIndex);
  void TakeASeat(Chair& chair);
  void OnDestroy() override;

  virtual void GoAndTakeOrder() { StartRoutine(Visit()); }
  virtual void TakeOrder(Order order);             // it was written down
  Vector3 PlaceForBubble() const;                  // of what it wants, seen from the guest
  virtual Vector3 PlaceForDish() const;            // in the world
  virtual void GetPartOfOrder(const Order& dish);  // it stands there

 protected:
  float GetSpeed() const override;

  Routine<> Visit();
  Routine<> SitDown();
  virtual Routine<> GoHome();
  void LeaveChair();  // another guest may come for it

  Ref<Manager> manager;

 private:
  Routine<> Eat(Ref<SceneObject> dish);

  float speed = 0;
  Spot endPoint;
  int spawnerIndex = 0;
  Ref<SceneObject> lastDish;
  RoutineHandle eating;
};
