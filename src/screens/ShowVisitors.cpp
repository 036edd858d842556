#include "screens/ShowVisitors.h"

#include "screens/InvestorWindow.h"
#include "screens/StaffWindow.h"

using enum WindowPriority;

void ShowVisitors::ShowStaffWindow() { StaffWindow::ShowAsync(FromClick).Forget(); }
void ShowVisitors::ShowInvestorWindow() { InvestorWindow::ShowAsync(FromClick).Forget(); }
bool ShowVisitors::IsInvestorWindowOpen() { return InvestorWindow::Get(); }
