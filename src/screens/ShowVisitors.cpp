#include "screens/ShowVisitors.h"

#include "game/base/StartsWith.h"
#include "screens/InvestorWindow.h"
#include "screens/StaffWindow.h"

STARTS_WITH(Game, Run::Get<ShowVisitors>())

using enum WindowPriority;

void ShowVisitors::ShowStaffWindow() { StaffWindow::ShowAsync(FromClick).Forget(); }
void ShowVisitors::ShowInvestorWindow() { InvestorWindow::ShowAsync(FromClick).Forget(); }
bool ShowVisitors::IsInvestorWindowOpen() { return InvestorWindow::Get(); }
