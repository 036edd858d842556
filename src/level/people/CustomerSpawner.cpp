#include "level/people/CustomerSpawner.h"

#include "level/people/Customer.h"
#include "level/people/GuestLook.h"

COMPONENT(CustomerSpawner)

static constexpr float kTilesPerSecond = 2.8f;

static const Spot& AnyOf(const std::vector<Spot>& spots) {
  return spots[size_t(RandomHelper::Next(int(spots.size())))];
}

void CustomerSpawner::Place(LevelScene& shown, int number) {
  scene = &shown;
  index = number;
  for (int look = 0; look < kGuestLooks; ++look) looks.Add(look);
}

Customer& CustomerSpawner::SpawnCustomer(Manager& manager) {
  auto& guests = scene->Plan().guests;
  return GetNextCustomer(manager, AnyOf(guests.starts), AnyOf(guests.ends));
}

Customer& CustomerSpawner::GetNextCustomer(Manager& manager, const Spot& start, const Spot& end) {
  int look = looks.Next();
  auto& customer = scene->Add<Customer>(scene->Owner().AddChild("guest"));
  customer.look = look;
  customer.Appear(start, GuestLook(look, scene->Plan().palette.guests));
  customer.Init(kTilesPerSecond, manager, end, index);
  return customer;
}

void CustomerSpawner::AddChance(const Customer& customer) {
  looks.GiveBack(customer.look, looks.kUsualWeight);
}
