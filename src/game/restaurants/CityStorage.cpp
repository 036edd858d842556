#include "game/restaurants/CityStorage.h"

#include "engine/base/Lists.h"

CityStorage& CityStorage::Get() { return Run::Get<CityStorage>(); }

void CityData::OnDeSerealized() {
  constexpr int kUsualNameBackground = 41;
  if (nameBackgroundColorId == 0) nameBackgroundColorId = kUsualNameBackground;
}

int CityStorage::GetCityByLevel(int levelId) const {
  auto* city = GetCityDataByLevel(levelId);
  return city ? city->id : 0;
}

const CityData* CityStorage::GetCityDataByLevel(int levelId) const {
  for (auto& city : items) {
    if (Contains(city.lvls, levelId)) return &city;
  }
  return nullptr;
}

int CityStorage::GetLevelNumberInCity(int levelId) const {
  auto* city = GetCityDataByLevel(levelId);
  return city ? int(std::ranges::find(city->lvls, levelId) - city->lvls.begin()) + 1 : 0;
}

std::string CityStorage::GetLevelName(int levelId) const {
  return std::to_string(GetCityByLevel(levelId)) + "-" + std::to_string(GetLevelNumberInCity(levelId));
}

int CityStorage::GetCityNumber(int cityId) const {
  int number = 0;
  for (auto& city : items) {
    if (city.isEvent || city.eventType == EEventType::StoryMode) continue;
    ++number;
    if (city.id == cityId) return number;
  }
  return 0;
}
