// A guest of a progress event: fetches goods at a station and throws them into the treasure.
#pragma once
#include "level/people/Customer.h"

class ProgressEventCustomer : public Customer {
 public:
  void GoAndTakeOrder() override { StartRoutine(Visit()); }
  Vector3 PlaceForDish() const override;
  void GetPartOfOrder(const Order& order) override;

 private:
  Routine<> Visit();
  Routine<> GoOffering();
  Routine<> Throw();

  std::optional<Order> goods;
};
