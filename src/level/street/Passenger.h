// A guest who comes and leaves with a vehicle.
#pragma once
#include "level/people/Customer.h"

class MovingCustomerSpawner;

class Passenger : public Customer {
 public:
  void TakeSeat(MovingCustomerSpawner& vehicle, Vector3 seat, size_t number);
  bool IsWaiting() const { return isWaiting; }  // is back on board

  void GoAndTakeOrder() override { StartRoutine(Trip()); }

 protected:
  Routine<> GoHome() override;

 private:
  Routine<> Trip();

  Ref<MovingCustomerSpawner> vehicle;
  Vector3 seat;
  size_t number = 0;  // of those on board: they get off one after the other
  bool isWaiting = false;
};
