// What the tables and records ask of the game's rules.
#pragma once
#include <string>

#include "data/base/Currency.h"
#include "data/neighbours/Upward.h"
#include "engine/base/Log.h"

struct EquipmentUserDataElement;

struct Balances : Upward<Balances> {
  virtual bool HasBalances() { return false; }  // they were taken from the player's record
  virtual bool CanBuy(CurrencyType, double /*price*/) { return false; }
  virtual void AddMoney(CurrencyType type, double amount, const std::string& placement,
                        int /*chestId*/ = -1) {
    Log::Error("Nobody keeps balances: {} of currency {} for {} are lost", amount, int(type), placement);
  }
  virtual double TicketCount() { return 0; }
};

struct ChestStock : Upward<ChestStock> {
  virtual void AddChest(int chestId, int count, bool /*replaceChestIfNeeded*/) {
    Log::Error("Nobody keeps chests: {} of chest {} are lost", count, chestId);
  }
};

struct EquipmentRules : Upward<EquipmentRules> {
  virtual double GetEquipmentRevenue(int /*level*/, int /*grade*/) { return 0; }
  virtual bool CanUpgradeEquipment(EquipmentUserDataElement&) { return false; }
};

struct FeatureActivation : Upward<FeatureActivation> {
  virtual bool CheckSmartActivator(int smartActivatorId) { return smartActivatorId == 0; }
};
