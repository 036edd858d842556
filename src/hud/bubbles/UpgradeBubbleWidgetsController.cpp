#include "hud/bubbles/UpgradeBubbleWidgetsController.h"

#include <algorithm>

#include "app/InformationWindows.h"
#include "engine/tasks/Loop.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventWindows.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/shop/Shop.h"
#include "level/benches/Bench.h"

COMPONENT(UpgradeBubbleWidgetsController)

static int RevenueOf(const EquipmentUserDataElement* item) {
  return EquipmentHelper::GetRevenue(item->lvl, item->grade);
}

void UpgradeBubbleWidgetsController::Init(bool isRight, const Bench& bench) {
  _rightWidgetsContainer->SetActive(isRight);
  _leftWidgetsContainer->SetActive(!isRight);
  auto& widgets = isRight ? _rightWidgets : _leftWidgets;
  showing.Stop();
  if (EventScheduleController::Get().IsProgressEvent()) {
    showing = StartRoutine(ShowManagers(widgets, bench.Data().localManagerId));
  } else {
    ShowClothes(widgets);
  }
}

void UpgradeBubbleWidgetsController::ShowClothes(const Widgets& widgets) {
  auto worn = EquipmentUserStorage::Get().GetEquippedSlots();
  std::ranges::sort(worn, std::greater(), RevenueOf);
  for (size_t i = 0; i < widgets.size(); ++i) {
    widgets[i]->Owner().SetActive(i < worn.size());
    if (i < worn.size())
      widgets[i]->InitWithItem(*worn[i], [item = worn[i]] { ClothesInformation::Get().ShowWorn(*item); });
  }
}

// The station's own one, and those who make all goods dearer. Who isn't hired comes out of a chest.
Routine<> UpgradeBubbleWidgetsController::ShowManagers(const Widgets& widgets, int stationsManager) {
  namespace Managers = MainProgressEventManagerController;
  using enum EProgressEventManagerCharacteristicType;
  for (;; co_await Seconds(0.5)) {
    std::vector<std::pair<int, double>> shown{
        {stationsManager, Managers::GetLocalIncomeCoef(stationsManager)}};
    for (int id : Managers::GetManagersByType(EProgressEventManagerType::Income)) {
      int level = Managers::GetManagerLevel(id);
      auto& row = ProgressEventManagerStorage::Get().GetById(id);
      double coefficient = level > 0 ? row.GetCharacteristic(GlobalIncome).GetValue(level) : 1;
      if (coefficient > 1) shown.push_back({id, coefficient});
    }
    for (size_t i = 0; i < widgets.size(); ++i) {
      widgets[i]->Owner().SetActive(i < shown.size());
      if (i >= shown.size()) continue;
      auto [id, coefficient] = shown[i];
      widgets[i]->InitWithManager(id, coefficient, [id] {
        if (Managers::GetManagerLevel(id) > 0) return ProgressEventWindows::Get().ShowManager(id, false);
        CurrencyOffers::Get().ShowChests();
      });
    }
  }
}
