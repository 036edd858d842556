#include "equipment/clothes/ShowClothes.h"

#include "equipment/clothes/EquipInfoWindow.h"
#include "game/base/StartsWith.h"

STARTS_WITH(Game, Run::Get<ShowClothes>())

using enum WindowPriority;

void ShowClothes::ShowEquipment(const EquipmentUserDataElement& item) {
  EquipInfoWindow::ShowInfo(item, FromClick).Forget();
}
void ShowClothes::ShowWorn(EquipmentUserDataElement& item) {
  EquipInfoWindow::ShowAsync(item, true, FromClick).Forget();
}
