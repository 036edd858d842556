// The guest cook. He brings bonuses of his own, works for a while, and leaves when he has nothing in hand.
#pragma once
#include "game/visitors/StaffDataStorage.h"
#include "level/people/Worker.h"

class StaffWorker : public Worker {
 public:
  void StartWork(double seconds, const Spot& exit);
  bool HasActiveTime() const { return hasActiveTime; }
  void EndWork();

  ModelInstance Look() const override;

 protected:
  double GetSpeedBonus() const override;
  double GetEquipmentBonusValue() const override;
  bool IsInstantCook() const override;
  double GetRevenueFactor() override;

 private:
  Routine<> WorkTimer(double seconds);
  Routine<> Leave();

  Spot exit;
  bool hasActiveTime = true;
};
