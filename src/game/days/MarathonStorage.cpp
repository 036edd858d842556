#include "game/days/MarathonStorage.h"

#include "game/conditions/SmartActivatorHelper.h"
#include "game/days/MarathonController.h"
#include "game/days/MarathonUserStorage.h"

MarathonStorage& MarathonStorage::Get() { return Run::Get<MarathonStorage>(); }

bool MarathonData::IsActive() const {
  return activatorId == 0 || SmartActivatorHelper::Get().CheckSmartActivator(activatorId);
}

// A day that was taken goes on showing what it gave; when it lies ahead again, it gives the usual.
const std::vector<ShopKitElement>& MarathonData::Rewards() const {
  if (alternativeOneTimeRewards.empty()) return rewards;
  int takeCount = MarathonUserStorage::Get().GetTakeCount(id);
  bool hasCome = MarathonController::GetCurrentDayNom() >= dayNom;
  return takeCount == 0 || (takeCount == 1 && hasCome) ? alternativeOneTimeRewards : rewards;
}

const MarathonData* MarathonStorage::GetObjectByDayNom(int dayNom) const {
  for (auto& day : items) {
    if (day.dayNom == dayNom && day.IsActive()) return &day;
  }
  return nullptr;
}
