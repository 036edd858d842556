// Brings guests. Everybody looks different, and nobody comes again before the others had their turn.
#pragma once
#include "level/FairDraw.h"
#include "level/LevelScene.h"

class Chair;
class Customer;
class Manager;

class CustomerSpawner : public Component {
 public:
  void Place(LevelScene& scene, int index);  // its number among the manager's

  virtual Customer& SpawnCustomer(Manager& manager, const Chair& chair);  // who will sit there
  void AddChance(const Customer& customer);                               // leaves, and may come again

 protected:
  // Somebody who wasn't here lately.
  void Begin(Customer& customer, Manager& manager, const Spot& start, const Spot& end, float speed);

  Ref<LevelScene> scene;
  int index = 0;

 private:
  FairDraw<int> looks;
};
