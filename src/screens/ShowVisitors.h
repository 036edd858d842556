#pragma once
#include "level/visitors/VisitorWindows.h"

// Lets the player answer who comes with an offer.
struct ShowVisitors : VisitorWindows {
  bool CanAnswer() override { return true; }
  void ShowStaffWindow() override;
  void ShowInvestorWindow() override;
  bool IsInvestorWindowOpen() override;
};
