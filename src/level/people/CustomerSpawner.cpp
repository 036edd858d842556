#include "level/people/CustomerSpawner.h"

#include "engine/base/Lists.h"
#include "game/conditions/SmartActivatorHelper.h"
#include "level/ClickManager.h"
#include "level/people/Customer.h"
#include "level/people/GuestLook.h"
#include "level/tables/Table.h"

COMPONENT(CustomerSpawner)

using RandomHelper::AnyOf;

static constexpr float kTilesPerSecond = 2.8f;

void CustomerSpawner::Place(LevelScene& shown, int number) {
  scene = &shown;
  index = number;
  for (int look = 0; look < kGuestLooks; ++look) looks.Add(look);
}

// Out of sight. The guests of some tables have a way of their own.
static Spot AnyGate(const std::vector<LevelPlan::Guests::Gate>& gates, int table) {
  std::vector<Spot> own, common;
  for (auto& gate : gates) {
    if (gate.activator != 0 && !SmartActivatorHelper::Get().CheckSmartActivator(gate.activator)) continue;
    if (gate.tables.empty()) common.push_back(gate.at);
    if (Contains(gate.tables, table)) own.push_back(gate.at);
  }
  return ClickManager::OutOfSight(AnyOf(own.empty() ? common : own));
}

Customer& CustomerSpawner::SpawnCustomer(Manager& manager, const Chair& chair) {
  auto& guests = scene->Plan().guests;
  auto& customer = scene->Add<Customer>(scene->Owner().AddChild("guest"));
  int table = chair.myTable->plan.index;
  Begin(customer, manager, AnyGate(guests.starts, table), AnyGate(guests.ends, table), kTilesPerSecond);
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
