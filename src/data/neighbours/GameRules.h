#pragma once
#include <string>

#include "data/base/Currency.h"
#include "data/neighbours/Upward.h"

struct EquipmentUserDataElement;

// What the tables and records ask of the game's rules.
struct GameRules {
  virtual ~GameRules() = default;

  virtual bool HasBalances() { return false; }  // they were taken from the player's record
  virtual bool CanBuy(CurrencyType, double /*price*/) { return false; }
  virtual void AddMoney(CurrencyType, double /*amount*/, const std::string& /*placement*/,
                        int /*chestId*/ = -1) {}
  virtual double TicketCount() { return 0; }
  virtual void AddChest(int /*chestId*/, int /*count*/, bool /*replaceChestIfNeeded*/) {}

  virtual double GetEquipmentRevenue(int /*level*/, int /*grade*/) { return 0; }
  virtual bool CanUpgradeEquipment(EquipmentUserDataElement&) { return false; }

  virtual bool CheckSmartActivator(int smartActivatorId) { return smartActivatorId == 0; }
  virtual int GetWheelOfFortuneId() { return 0; }
  virtual int RandomNext(int /*maxValue*/) { return 0; }  // below maxValue
  virtual void InitThreeDaysReward() {}
};
