// What the tables and records ask of the game's rules.
#pragma once
#include "data/neighbours/Upward.h"
#include "engine/base/Log.h"

struct EquipmentUserDataElement;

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
