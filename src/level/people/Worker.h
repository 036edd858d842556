// Cooks, waiters and the player's own figure. The manager gives a free worker one task at a time. A task is a
// routine, and ends with the worker free again.
#pragma once
#include <optional>
#include <vector>

#include "game/clothes/EquipmentBonusStorage.h"
#include "level/InteractionType.h"
#include "level/Order.h"
#include "level/people/Person.h"

class BenchTable;
class Manager;

class Worker : public Person {
 public:
  static constexpr float TIME_TO_TAKE_ORDER = 1;

  virtual void Init(std::vector<InteractionType> interactions, float speed, Manager& manager,
                    const Spot& spawnPoint);
  void OnDestroy() override;
  bool Can(InteractionType type) const;
  virtual ModelInstance Look() const;  // in uniform

  // The tasks
  void TakeOrderFromCustomer(Customer& customer);
  void PrepareOrder(Order dish, BenchTable& place);  // the place is taken for it
  void GiveOrderToCustomerFromPickupPoint(Order dish);
  void GoChill();  // there is nothing to do

 protected:
  float GetSpeed() const override;
  virtual double GetSpeedBonus() const;           // a share of the speed on top
  virtual double GetEquipmentBonusValue() const;  // the same for cooking
  virtual bool IsInstantCook() const;
  virtual double GetRevenueFactor();  // joins the boosts that multiply the price

  // The steps of the tasks
  virtual Routine<> GoToBench();
  virtual Routine<> CookOrder();
  virtual void CalculateOrderPrice();
  virtual void SetOrderPrefab();
  virtual void GiveOrderToCustomer();
  virtual Routine<> GoChillInternal();
  virtual void TryStopChill();

  static bool IsLucky(EquipmentBonusTypes chance);
  double MakePerfect();  // the dish; answers what that adds to the revenue factor

  Ref<Manager> manager;
  std::optional<Order> order;  // the dish that is cooked or carried
  Ref<BenchTable> benchTable;  // where it is cooked
  Spot spawnPoint;

 private:
  void Begin(Routine<> task);
  Routine<> Do(Routine<> task);
  Routine<> TakeOrder(Ref<Customer> customer);
  Routine<> Prepare();
  Routine<> Deliver();
  Routine<> CarryToPickupTable();
  Routine<> CarryToConveyor();
  Routine<> CarryToCustomer();

  std::vector<InteractionType> interactions;
  size_t number = 0;  // among those who work here
  float speed = 0;
  bool isChilling = true;
  RoutineHandle rest;
};
