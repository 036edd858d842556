#pragma once
#include <string>

#include "engine/objects/Ref.h"

class Bench;
class Customer;
class PickupPoint;
class SceneObject;
class Worker;

// What a customer wants: the manager's copy counts the dishes that nobody cooks yet, the customer's own those
// that are still to come. Whoever cooks or carries one dish of it has a copy too.
struct Order {
  Ref<Bench> bench;
  Ref<Customer> customer;
  int count = 0;
  Ref<Worker> worker;  // who took its latest dish
  double price = 0;    // of one dish, once it is cooked
  bool isHot = false;  // chosen because it is the dish of the day
  bool showHot = false;

  // Of one dish alone
  Ref<SceneObject> dish;         // what is carried; it belongs to whatever it stands on
  Ref<PickupPoint> pickupPoint;  // where it waits for somebody to deliver it
  bool isPerfectShow = false;

  Order Clone() const;  // without what belongs to one dish
  std::string ToString() const;
};
