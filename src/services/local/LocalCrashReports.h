// A crash writes what the game was doing to services/crash.txt in the home folder; the next start tells of it
// and keeps it among services/crashes.
#pragma once
#include "services/CrashReports.h"

class LocalCrashReports : public CrashReports {
 public:
  ~LocalCrashReports() override;
  void Start() override;
  void SetUserId(std::string id) override;
};
