// A boat or a bus that brings guests. It waits until all of them are back, and takes them home.
#pragma once
#include "level/people/CustomerSpawner.h"

class Passenger;

class MovingCustomerSpawner : public CustomerSpawner {
 public:
  void Place(LevelScene& scene, int index, const LevelPlan::Vehicle& plan);

  Customer& SpawnCustomer(Manager& manager, const Chair& chair) override;  // on board
  bool IsAtStop() const { return isAtStop; }
  const Spot& Landing() const { return plan.landing; }
  SceneObject& Deck() const { return *deck; }

 private:
  Routine<> Move(Ref<Manager> manager);
  Routine<> TurnRound();
  Routine<> DriveTo(Vector3 place);
  void Load(Manager& manager);
  bool IsEverybodyBack() const;

  LevelPlan::Vehicle plan;
  Ref<SceneObject> deck;  // rocks on the water
  std::vector<Ref<Passenger>> customers;
  std::vector<Vector3> freeSeats;
  bool isAtStop = false;
};
