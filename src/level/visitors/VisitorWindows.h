// What visitors ask of the windows in which the player answers them.
#pragma once
#include "engine/base/Log.h"
#include "engine/base/Upward.h"

struct VisitorWindows : Upward<VisitorWindows> {
  virtual bool CanAnswer() { return false; }  // else nobody comes with an offer
  // For the guest cook. When its advertisement was watched it calls StaffSpawner::Hire.
  virtual void ShowStaffWindow() { Log::Error("Nobody shows who offers to help"); }
  // When it closes it calls InvestorSpawner::WindowClosed.
  virtual void ShowInvestorWindow() { Log::Error("Nobody shows what the investor offers"); }
  virtual bool IsInvestorWindowOpen() { return false; }
};
