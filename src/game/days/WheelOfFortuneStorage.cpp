#include "game/days/WheelOfFortuneStorage.h"

#include <algorithm>
#include <set>

#include "game/base/RandomHelper.h"
#include "game/conditions/SmartActivatorHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/texts/ColorStorage.h"

WheelOfFortuneStorage& WheelOfFortuneStorage::Get() { return Run::Get<WheelOfFortuneStorage>(); }

Colour WheelOfFortuneElementData::Color() const { return ColorStorage::Get().GetColorById(colorId); }
Colour WheelOfFortuneElementData::TextColor() const { return ColorStorage::Get().GetColorById(textColorId); }
bool WheelOfFortuneElementData::IsActive() const {
  return activatorId == 0 || SmartActivatorHelper::Get().CheckSmartActivator(activatorId);
}

// Each sector gets its range of draws, also those that are closed now.
void WheelOfFortuneSettings::OnDeSerealized() {
  std::set<int> ids;
  drawTotal = 0;
  for (auto& sector : rewards) {
    drawTotal += sector.probability;
    sector.probability = drawTotal;
    if (!ids.insert(sector.id).second) {
      throw std::invalid_argument("Wheel " + std::to_string(id) + " has two sectors " +
                                  std::to_string(sector.id));
    }
  }
}

std::vector<const WheelOfFortuneElementData*> WheelOfFortuneSettings::Rewards() const {
  std::vector<const WheelOfFortuneElementData*> active;
  for (auto& sector : rewards) {
    if (sector.IsActive()) active.push_back(&sector);
  }
  return active;
}

int WheelOfFortuneStorage::GetWheelOfFortuneId() {
  constexpr int kUsual = 2, kForTickets = 0, kNone = 0;
  if (!LevelIsInEventState::IsInEvent()) {
    return PlayerUserStorage::Get().IsTicketsAvailable() ? kForTickets : kUsual;
  }
  auto* event = EventScheduleController::Get().CurrentEvent();
  if (!event) return kNone;
  return event->wheelOfFortuneId != 0 ? event->wheelOfFortuneId : kUsual;
}
const WheelOfFortuneSettings* WheelOfFortuneStorage::GetObject() const {
  return GetObjectByID(GetWheelOfFortuneId());
}
WheelOfFortuneSettings& WheelOfFortuneStorage::Wheel(int wheelId) const {
  return ExistingRow(wheelId == -1 ? GetWheelOfFortuneId() : wheelId);
}

WheelOfFortuneStorage::Sectors WheelOfFortuneStorage::GetAllElementsWithoutCheckingNeeds(int wheelId) const {
  Sectors sectors;
  for (auto& sector : Wheel(wheelId).rewards) sectors.push_back(&sector);
  return sectors;
}
WheelOfFortuneStorage::Sectors WheelOfFortuneStorage::GetAllElements(int wheelId) {
  ReinitSum(wheelId);
  return Wheel(wheelId).Rewards();
}
void WheelOfFortuneStorage::ReinitSum(int wheelId) {
  auto& wheel = Wheel(wheelId);
  wheel.drawTotal = 0;
  for (auto* sector : wheel.Rewards()) wheel.drawTotal = std::max(wheel.drawTotal, sector->probability);
}

const WheelOfFortuneElementData& WheelOfFortuneStorage::GetElementById(int sectorId) const {
  for (auto& sector : Wheel().rewards) {
    if (sector.id == sectorId) return sector;
  }
  throw std::out_of_range("The wheel has no sector " + std::to_string(sectorId));
}

// A draw that falls to an inactive sector goes to the next active one.
void WheelOfFortuneStorage::GetRandomElementIndex(int& sectorId, int& index) {
  int draw = RandomHelper::Next(Wheel().drawTotal);
  auto sectors = GetAllElements(-1);
  for (index = 0; index < int(sectors.size()); ++index) {
    sectorId = sectors[size_t(index)]->id;
    if (sectors[size_t(index)]->probability > draw) return;
  }
  sectorId = 1;
  index = 0;
}
