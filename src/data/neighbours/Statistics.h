#pragma once
#include <string>

#include "data/neighbours/Upward.h"

// The analytics events that tables and records report.
struct Statistics : Upward<Statistics> {
  virtual void SendStatLevelChanged(int /*newLevel*/, int /*previousLevel*/, int /*equipmentId*/,
                                    int /*grade*/, bool /*equipped*/) {}
  virtual void SendStatGradeChanged(int /*equipmentId*/, int /*level*/, bool /*equipped*/,
                                    int /*previousGrade*/, int /*newGrade*/) {}
  virtual void SendGetStaffSkin(const std::string& /*id*/, const std::string& /*placement*/,
                                const std::string& /*price*/) {}
  virtual void SendGetHardStat(const std::string& /*source*/, double /*amount*/, int /*shopSlotId*/) {}
  virtual void GetTicketStat(const std::string& /*placement*/, double /*added*/, double /*balance*/) {}
  virtual void SendEventEnterExit(const std::string& /*state*/, int /*eventCityId*/, int /*schedullerId*/) {}
  virtual void GeneratedABTEstValue(const std::string& /*trials*/) {}  // later events carry it
};
