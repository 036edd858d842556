// Whether a feature is offered, as the tables of activators and their conditions tell.
#pragma once
#include "engine/base/Run.h"
#include "game/conditions/NeedStorage.h"
#include "game/conditions/SmartActivatorStorage.h"

class SmartActivatorHelper {
 public:
  static SmartActivatorHelper& Get() { return Run::Get<SmartActivatorHelper>(); }

  // Ids without a row throw std::out_of_range.
  bool CheckSmartActivator(int smartActivatorId);
  bool CheckSmartActivator(const SmartActivatorData& data);
  bool CheckNeed(int needId);
};
