// Tells the developers where a game ended that should have gone on.
#pragma once
#include <string>

class CrashReports {
 public:
  static CrashReports& Get();
  virtual ~CrashReports() = default;

  virtual void Start() = 0;  // from now on a crash leaves a report; one of an earlier run is handed in
  virtual void SetUserId(std::string id) = 0;
};
