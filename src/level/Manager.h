// Runs the restaurant of the loaded level: it knows who waits, who is free and what is ordered, and decides
// who does what. How people do it is their own matter: see Customer and Worker.
#pragma once
#include <optional>
#include <vector>

#include "game/benches/LevelBenches.h"
#include "game/skins/LevelStaff.h"
#include "level/FairDraw.h"
#include "level/LevelScene.h"
#include "level/Order.h"

class Chair;
class CustomerSpawner;
class PickupTable;
class PlayerWorker;
class Table;
class WorkerSpawner;
enum class WorkerSpawnerType;

class Manager : public Component, public LevelBenches, public LevelStaff {
 public:
  static Manager* Get();  // null while no level is loaded

  // What the level has; see BuildRestaurant
  Ref<LevelScene> scene;
  std::vector<Ref<Bench>> benches;  // from Init on the cheapest first
  std::vector<Ref<Table>> tables;
  Ref<PickupTable> pickupTable;
  std::vector<Ref<WorkerSpawner>> workerSpawners;
  std::vector<Ref<CustomerSpawner>> customerSpawners;  // all but the first bring guests in their own time

  bool CanSpawnCustomers = true;  // the first guest waits for this

  void OnCreate() override;
  virtual void Init();
  void TryPlayStartAnimation();  // shows the player round, where there is a tour
  // When the player leaves the level for good
  void RemoveAllWorkersAndClients();
  void ClearBenches();

  // Guests. A spawner may bring as many as it has seats to fill.
  int& SeatsToFill(int spawnerIndex);
  void AddCustomer(int spawnerIndex) { ++SeatsToFill(spawnerIndex); }
  virtual void SpawnCustomer(int spawnerIndex);
  Chair* GetFreeChairForCustomer() const;
  virtual void RegisterFreeCustomer(Customer& customer);  // sits and wants to order
  virtual void RemoveCustomer(Customer& customer);        // gone, whatever it waited for

  // Orders
  virtual void BeginOrder() {}  // a waiter is there to take it
  virtual void MakeOrder(Customer& customer);
  void Sell(const Order& dish);      // its customer is there, and has it before him
  void GiveBackOrder(Bench& bench);  // served: it is ordered as often as before
  virtual void TryMakeTips(Table& table);
  void MakeTipsForce() { _instaTips = true; }  // the next dish brings tips, whatever the chance
  virtual bool CanDeliverOrder() const { return true; }
  virtual Order GetOrderToTake();  // of those on the pickup table, which is not empty
  virtual Spot GetPositionToTakeOrder(const Customer& customer) const;
  virtual Spot GetPositionToGiveOrder(const Customer& customer);  // for one who is about to go

  // Staff
  void SpawnWorker(WorkerSpawnerType type, bool silently);  // or else in a crate
  virtual void RegisterNewWorker(Worker& worker);
  void RegisterFreeWorker(Worker& worker);
  void RemoveWorker(Worker& worker);
  bool IsFree(const Worker& worker) const;
  virtual void CheckWorkersEmployees();  // gives something to do to those who are free
  void UpdateSpeed();
  void ApplySkins() override;
  PlayerWorker* GetPlayer() const { return player.Get(); }
  const std::vector<Ref<Worker>>& AllWorkers() const { return workers; }
  int GetCountOfWorkers() const;  // hired through upgrades

  // Benches and tables
  virtual void AddBench(Bench& bench, bool fromSave);
  // Its first crate is open: guests who ordered it before would wait in vain.
  virtual void AddDish(Bench& bench);
  void AddTable(int index, bool needBox, int spawnerIndex);
  Bench* GetBenchWithIndex(int index) const;  // null beyond the last
  bool IsBenchInstalled(int id) const;
  bool AnyTableIsOpenned() const { return !openedBenches.empty(); }
  bool AnyTableIsReachLevel(int level) const;
  // By somebody who was hired for it: only events know that.
  virtual bool HasAnyAutomatedBench() const { return false; }
  int GetTablesLevelSum() const;     // of the benches
  int GetOpenedTablesCount() const;  // cooking places
  bool HasTableOpenedOnBenches(int benchCount) const;
  int GetCustomersCount() const;  // seats at opened tables

  // Income with the level's upgrades, before boosts and bonuses
  virtual double GetTotalSum() const;
  double GetTotalSumPerSecond(EBenchRevenueConditionType condition) override;
  double GetTotalSumPerSecondWithBaseCookTime() override;
  virtual double GetTotalSumFromBenchPerSecond(int benchId) const;

 protected:
  struct Choice {
    Ref<Bench> bench;
    bool isHot = false;  // it is the dish of the day's turn
  };
  Choice GetNextOrderBench();
  Order ChooseOrder(Customer& customer);
  Bench& FirstBench();  // for the very first guest: the player gets what it takes to install it
  virtual bool TryPrepareOrder(Worker& worker);
  virtual Routine<> PlayStartAnimation();

  std::vector<Ref<Customer>> customers, freeCustomers;  // free ones wait to order
  std::vector<Ref<Worker>> workers, freeWorkers;        // the first free one is asked first
  std::vector<Order> waitingOrders;                     // for a cook; the oldest first
  std::vector<Ref<Bench>> openedBenches;

 private:
  Routine<> SpawnerLoop();
  bool GiveWork(Worker& worker);

  std::vector<int> seatsToFill;  // by spawner
  FairDraw<Ref<Bench>> menu;
  Ref<Bench> extraBench;  // has just got its first place: the next order is for it
  Ref<PlayerWorker> player;
  bool _instaTips = false;
};
