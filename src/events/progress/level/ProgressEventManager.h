// Runs the level of a progress event. Its stations produce goods by themselves, and each has a cook of its
// own, who brings all that lies there to a guest; guests carry it to the treasure. So a station has one order
// at a time, for whatever it has made until then.
#pragma once
#include "level/Manager.h"

class BenchProgressEvent;
class ProgressEventChestStageView;
class ProgressEventInvestorView;
class ProgressEventManagerView;

class ProgressEventManager : public Manager {
 public:
  static ProgressEventManager* Get() { return dynamic_cast<ProgressEventManager*>(Manager::Get()); }

  std::vector<Ref<ProgressEventManagerView>> managers;
  Ref<ProgressEventInvestorView> investor;
  Ref<ProgressEventChestStageView> stages;

  void Init() override;

  void RegisterFreeCustomer(Customer& customer) override;
  void MakeOrder(Customer& customer) override;
  void RemoveOrder(const Customer& customer);  // who has the goods

  void RegisterNewWorker(Worker& worker) override;
  void UpdateConnectedBenches();  // whoever has no station takes the first without a cook
  void AddBench(Bench& bench, bool fromSave) override;
  void AddDish(Bench&) override {}  // it was ordered already, in its crate

  double GetTotalSumPerSecond(EBenchRevenueConditionType condition) override;
  bool HasAnyAutomatedBench() const override;

 protected:
  bool TryPrepareOrder(Worker& worker) override;
  Routine<> PlayStartAnimation() override;

 private:
  void PlaceManager(int id, const Spot& spot, BenchProgressEvent* station);
  void BringBackGoods();
  void OfferOrders();
  Bench* FindBenchWithoutOrder();
  void GiveUpgrades();

  bool isOffering = false;
};
