// A guest who comes and leaves with a vehicle.
#pragma once
#include "level/people/Customer.h"

class MovingCustomerSpawner;

class Passenger : public Customer {
 public:
  void TakeSeat(MovingCustomerSpawner& vehicle, Vector3 seat);
  bool IsWaiting() const { return isWaiting; }  // is back on board

  void GoAndTakeOrder() override { StartRoutine(Trip()); }

 protected:
  Routine<> GoHome() override;

 private:
  Routine<> Trip();

  Ref<MovingCustomerSpawner> vehicle;
  Vector3 seat;
  bool isWaiting = false;
};
