// A guest who stays in the car, and takes dishes of several kinds along.
#pragma once
#include <array>

#include "level/moving/Track.h"
#include "level/people/Customer.h"

class CarManager;

class CarCustomer : public Customer {
 public:
  std::vector<Order> orders;  // in place of myOrder, one for each kind; they count the dishes still to come
  int place = -1;             // of the lane's, where it may drive to

  float Distance() const { return rolling.distance; }
  bool IsServed() const;

  void GoAndTakeOrder() override;
  void TakeOrders(std::vector<Order> orders);
  Vector3 PlaceForDish() const override;
  void GetPartOfOrder(const Order& dish) override;
  void OnFrame() override;

 private:
  Routine<> Visit();
  bool StandsAt(int wanted) const;
  void Stow(SceneObject& dish);
  void Place();

  Ref<CarManager> way;
  Rolling rolling;
  std::array<Ref<SceneObject>, 3> stowed;  // the last dishes
  size_t nextStowed = 0;
};
