#include "level/tables/PickupTable.h"

#include <stdexcept>

#include "level/benches/Bench.h"
#include "level/people/Customer.h"

COMPONENT(PickupPoint)
COMPONENT(PickupTable)

void PickupPoint::Lay(SceneObject& dish) {
  dishes.push_back(&dish);
  ShowOldest();
}
void PickupPoint::Remove(SceneObject& dish) {
  std::erase(dishes, Ref(&dish));
  dish.SetActive(true);
  ShowOldest();
}
void PickupPoint::ShowOldest() {
  for (auto& dish : dishes) dish->SetActive(dish == dishes.front());
}

void PickupTable::Place(const LevelPlan::Pickup& plan) {
  for (auto& spot : plan.points) {
    auto& object = Owner().AddChild("pickupPoint");
    object.SetPosition(spot.dish * ModelLibrary::Get().Scale());
    auto& point = object.Add<PickupPoint>();
    point.plan = spot;
    points.push_back(&point);
  }
}

// Not the emptiest, but one that has fewer than the first.
PickupPoint& PickupTable::GetPositionToPutOrder() {
  if (points.empty()) throw std::logic_error("No pickup points");
  auto fewer = std::ranges::find_if(
      points, [&](auto& point) { return point->potencialOrderCount < points.front()->potencialOrderCount; });
  auto& chosen = fewer == points.end() ? *points.front() : **fewer;
  ++chosen.potencialOrderCount;
  return chosen;
}

void PickupTable::PutOrder(Order order, PickupPoint& point) {
  order.pickupPoint = &point;
  if (order.dish) point.Lay(*order.dish);
  orders.push_back(std::move(order));
}

Order PickupTable::GetPositionToTakeOrder() {
  if (orders.empty()) throw std::logic_error("Try to take order but we don't have it");
  return Give(orders.begin());
}

static auto IsFor(const Customer& customer) {
  return [&customer](const Order& order) { return order.customer.Get() == &customer; };
}

bool PickupTable::HasOrderOf(const Customer& customer) const {
  return std::ranges::any_of(orders, IsFor(customer));
}
Order PickupTable::GetSpecificOrder(const Customer& customer) {
  return Give(std::ranges::find_if(orders, IsFor(customer)));
}

Order PickupTable::Give(std::vector<Order>::iterator order) {
  Order given = std::move(*order);
  orders.erase(order);
  --given.pickupPoint->potencialOrderCount;
  return given;
}
