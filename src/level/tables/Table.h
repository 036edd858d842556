// A guests' table with its chairs. It opens once, for good, when its upgrade is bought.
#pragma once
#include "level/LevelScene.h"

class Manager;
class Table;
class Tips;

class Chair : public Component {
 public:
  LevelPlan::Chair plan;
  Ref<Table> myTable;

  bool CanSit() const { return isEmpty; }
  void TakeASit() { isEmpty = false; }
  void TakeUp() { isEmpty = true; }

 private:
  bool isEmpty = true;
};

class Table : public Component {
 public:
  LevelPlan::Table plan;
  std::vector<Ref<Chair>> chairs;

  void Place(const LevelPlan::Table& plan, LevelScene& scene);
  bool IsOpened() const { return isOpened; }
  void Open(int spawnerIndex);  // that spawner fills its seats
  void SpawnBox();              // opens at a tap

  void MakeTips();  // one more, if there is a place for them
  Tips* GetTips() const;

 private:
  void Furnish();

  Ref<LevelScene> scene;
  Ref<Tips> tips;
  bool isOpened = false;
};
