// Where a station produces. A finished production waits to be collected, by a tap or by the station's
// manager. That pays it, adds it to the goods that lie here, and begins the next one.
#pragma once
#include "level/Order.h"
#include "level/benches/BenchTable.h"

class BenchProgressEvent;

class BenchTableProgressEvent : public BenchTable {
 public:
  void Init(Bench& bench) override;
  BenchProgressEvent& Station() const;

  float Progress() const;  // of the production, from 0 to 1
  bool HasProductionToReceive() const { return hasProduction; }
  void ClickStartCycle() { isCollected = hasProduction; }
  double ProductionValue() const;  // with the boosts that run

  const Order& Goods() const { return goods; }  // all that lies here, worth its price together
  bool IsReady() const override { return goods.count > 0; }
  void PutGoods(double worth);  // that are paid
  Order TakeStacks();

 private:
  Routine<> Produce();
  bool CanMakeCycle() const;
  void AddStack();

  double begin = 0, seconds = 1;
  bool hasProduction = false;  // that waits
  bool isCollected = false;
  Order goods;
};
