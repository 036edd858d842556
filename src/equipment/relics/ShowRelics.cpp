#include "equipment/relics/ShowRelics.h"

#include "equipment/relics/RelicWindow.h"
#include "equipment/relics/RelicWindowButton.h"
#include "equipment/skins/SkinWindows.h"
#include "equipment/skins/StaffSkinsTab.h"
#include "game/base/StartsWith.h"

STARTS_WITH(Game, Run::Get<ShowRelics>())

using enum WindowPriority;

void ShowRelics::ResetRelicWindowOpenedTime() { RelicWindowButton::ResetOpenedTime(); }
bool ShowRelics::IsRelicWindowOpen() { return RelicWindow::Get(); }
void ShowRelics::UpdateView() {
  if (auto* window = RelicWindow::Get()) window->UpdateView();
}
bool ShowRelics::IsStaffSkinsTabOpen() {
  auto* tab = StaffSkinsTab::Get();
  return tab && tab->IsActive();
}

void ShowRelics::ShowSkin(int skinId) { SkinInfoWindow::ShowAsync(skinId, FromClick).Forget(); }
