// The counter between kitchen and guests: cooks put dishes on its points, waiters fetch them there.
#pragma once
#include <vector>

#include "level/LevelScene.h"
#include "level/Order.h"

// Several dishes can lie here; the oldest is seen.
class PickupPoint : public Component {
 public:
  LevelPlan::PickupPoint plan;
  int potencialOrderCount = 0;  // lying here or on their way, without those that somebody comes to fetch

  void Lay(SceneObject& dish);
  void Remove(SceneObject& dish);

 private:
  void ShowOldest();
  std::vector<Ref<SceneObject>> dishes;
};

class PickupTable : public Component {
 public:
  std::vector<Ref<PickupPoint>> points;

  void Place(const LevelPlan::Pickup& plan);

  PickupPoint& GetPositionToPutOrder();  // for a dish that somebody is about to bring
  void PutOrder(Order order, PickupPoint& point);

  // Whoever gets an order fetches its dish from its pickupPoint.
  bool isEmpty() const { return orders.empty(); }
  Order GetPositionToTakeOrder();                    // the oldest
  Order GetSpecificOrder(const Customer& customer);  // the oldest that is for this one
  bool HasOrderOf(const Customer& customer) const;

 private:
  Order Give(std::vector<Order>::iterator order);
  std::vector<Order> orders;  // the oldest first
};
