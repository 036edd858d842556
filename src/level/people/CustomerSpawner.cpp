#include "level/people/CustomerSpawner.h"

#include "level/ClickManager.h"
#include "level/people/Customer.h"
#include "level/people/GuestLook.h"

COMPONENT(CustomerSpawner)

using RandomHelper::AnyOf;

static constexpr float kTilesPerSecond = 2.8f;

void CustomerSpawner::Place(LevelScene& shown, int number) {
  scene = &shown;
  index = number;
  for (int look = 0; look < kGuestLooks; ++look) looks.Add(look);
}

Customer& CustomerSpawner::SpawnCustomer(Manager& manager) {
  auto& guests = scene->Plan().guests;
  auto& customer = scene->Add<Customer>(scene->Owner().AddChild("guest"));
  auto OutOfSight = ClickManager::OutOfSight;
  Begin(customer, manager, OutOfSight(AnyOf(guests.starts)), OutOfSight(AnyOf(guests.ends)), kTilesPerSecond);
  return customer;
}

void CustomerSpawner::Begin(Customer& customer, Manager& manager, const Spot& start, const Spot& end,
                            float speed) {
  customer.look = looks.Next();
  customer.Appear(start, GuestLook(customer.look, scene->Plan().palette.guests));
  customer.Init(speed, manager, end, index);
}

void CustomerSpawner::AddChance(const Customer& customer) {
  looks.GiveBack(customer.look, looks.kUsualWeight);
}
