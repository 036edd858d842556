#include "level/Restaurant.h"

#include "level/benches/Bench.h"
#include "level/moving/Conveyor.h"
#include "level/moving/Transports.h"
#include "level/people/CustomerSpawner.h"
#include "level/people/WorkerSpawner.h"
#include "level/street/CalendarSpecialEventObjectsSpawner.h"
#include "level/street/MovingCustomerSpawner.h"
#include "level/tables/PickupTable.h"
#include "level/tables/Table.h"
#include "level/visitors/InvestorSpawner.h"
#include "level/visitors/StaffSpawner.h"

using enum InteractionType;

static void AddSpawner(Manager& manager, WorkerSpawnerType type, const LevelPlan::Workers& plan,
                       std::vector<InteractionType> interactions) {
  auto& spawner = manager.scene->Add<WorkerSpawner>(manager.Owner().AddChild("staff"));
  spawner.Place(manager, type, plan, std::move(interactions));
  manager.workerSpawners.push_back(&spawner);
}

Manager& BuildRestaurant(LevelScene& scene) {
  auto& plan = scene.Plan();
  auto& level = scene.Owner();
  auto& manager = scene.Add<Manager>(level);
  manager.scene = &scene;
  for (auto& described : plan.benches) {
    auto& bench = scene.Add<Bench>(level.AddChild("bench"));
    bench.Place(described, scene);
    manager.benches.push_back(&bench);
  }
  for (auto& described : plan.tables) {
    auto& table = level.AddChild("table").Add<Table>();
    table.Place(described, scene);
    manager.tables.push_back(&table);
  }
  if (plan.pickup) {
    manager.pickupTable = &level.AddChild("pickup").Add<PickupTable>();
    manager.pickupTable->Place(*plan.pickup);
  }
  if (plan.belt) level.AddChild("belt").Add<Conveyor>().Place(*plan.belt);
  if (!plan.tracks.empty()) level.AddChild("tracks").Add<Transports>().Place(plan.tracks);
  auto& guests = level.AddChild("guests").Add<CustomerSpawner>();
  guests.Place(scene, 0);
  manager.customerSpawners.push_back(&guests);
  for (auto& vehicle : plan.vehicles) {
    auto& passengers = level.AddChild("vehicle").Add<MovingCustomerSpawner>();
    passengers.Place(scene, int(manager.customerSpawners.size()), vehicle);
    manager.customerSpawners.push_back(&passengers);
  }
  std::vector cooks{InteractAsCook};  // who bring it to the guest themselves if there is no other way
  if (plan.belt) cooks.push_back(PutOrderOnConveyor);
  if (plan.pickup) cooks.push_back(PutOrderOnPickupPoint);
  AddSpawner(manager, WorkerSpawnerType::cook, plan.staff.cook, cooks);
  AddSpawner(manager, WorkerSpawnerType::waiter, plan.staff.waiter,
             {GetOrder, GetOrderFromPickupPoint, InteractAsWaiter});
  if (plan.visitor) level.AddChild("guestCook").Add<StaffSpawner>().Place(manager, *plan.visitor, cooks);
  level.AddChild("investors").Add<InvestorSpawner>().Place(manager);
  level.AddChild("season").Add<CalendarSpecialEventObjectsSpawner>().Place(scene);
  return manager;
}
