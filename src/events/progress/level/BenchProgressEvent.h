// A station of a progress event. It has one place, which produces by itself, and a cook of its own. Managers
// make it faster and its goods dearer.
#pragma once
#include "level/benches/Bench.h"

class BenchTableProgressEvent;
class ProgressEventWorker;

class BenchProgressEvent : public Bench {
 public:
  Ref<ProgressEventWorker> myWorker;  // none until one is hired for it

  void Init(Manager& manager, int index) override;
  void Install(bool fromSave = false) override;
  BenchTableProgressEvent& Table() const;

  int ManagerId() const { return Data().localManagerId; }
  bool IsAutomatedWithManager() const;  // the next production begins without a tap

  bool isAutoBench() const override { return false; }
  float PrepareTime() const override;

 protected:
  bool UseEquipmentBonus() const override { return false; }
  double GetBaseRevenue() const override { return RevenueAt(1); }
  double RevenueAt(int level) const override;

 private:
  void OnManagerUpgrade();
};
