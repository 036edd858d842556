// One cooking place of a bench. Some benches cook by themselves: a place that was emptied needs time for the
// next dish, and whoever comes only fetches it.
#pragma once
#include "engine/objects/Component.h"
#include "level/LevelPlan.h"

class Bench;
class BenchTableView;

class BenchTable : public Component {
 public:
  Ref<BenchTableView> myView;
  Spot interactPoint;  // where the cook stands
  Vector3 top;         // of the stove, in the world

  virtual void Init(Bench& bench);

  virtual bool IsFree() const;
  virtual bool IsReady() const { return isReady; }
  void Take() { isFree = false; }
  void Free() { isFree = true; }
  void BeginNext() { StartRoutine(Maturation()); }  // where it cooks by itself, and its dish was taken

 protected:
  Ref<Bench> myBench;

 private:
  Routine<> Maturation();

  bool isFree = true, isReady = true;
};
