#include "game/events/progress/ProgressEventStorage.h"

#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"

ProgressEventStorage& ProgressEventStorage::Get() { return Run::Get<ProgressEventStorage>(); }

const ProgressEventConfig& ProgressEventStorage::GetPlayed() const {
  auto* city = CityStorage::Get().GetCityDataByLevel(PlayerUserStorage::Get().GetData().eventLevel);
  return ExistingRow(city ? city->eventId : EventScheduleController::Get().EventId());
}

Rewards ProgressEventStorage::GetRewardsByIdAndStage(int id, int stage) const {
  std::vector<Rewards> finished;
  for (int i = 0; i < stage; ++i) finished.push_back(ExistingRow(id).stages.at(size_t(i)).rewards);
  return Rewards::StackList(finished);
}
