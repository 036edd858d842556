#include "level/Order.h"

#include "level/benches/Bench.h"

Order Order::Clone() const {
  Order copy = *this;
  copy.dish = {};
  copy.pickupPoint = {};
  copy.isPerfectShow = false;
  return copy;
}

std::string Order::ToString() const {
  return "Bench = " + (bench ? bench->Name() : "") + ", Count = " + std::to_string(count);
}
