#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"
#include "game/base/EEventType.h"

enum class HUDViewType { Default, FishingEvent, AtelierEvent, MineEvent };

// A group of restaurants; events have cities of their own.
struct CityData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/CityData", "cityStorage"};
  int name = 0;
  std::string icon;
  std::string bigIcon;
  std::vector<int> lvls;
  int nameBackgroundColorId = 0;
  int backgroundColorId = 0;
  int glowColorId = 0;
  std::string eventIcon;
  std::string eventIconSmall;
  int eventIconBackgroundColorId = 0;
  int nextCity = 0;
  bool isEvent = false;
  EEventType eventType = EEventType::None;
  std::vector<std::string> addressableLabels;  // downloaded before the city is played
  int eventId = 0;
  int minTips = 0;
  int maxTips = 0;
  std::vector<int> temporaryEquipmentsIds;  // exist only during the event
  std::string eventTokenIcon;
  std::string eventTokenPrefab;
  int wheelOfFortuneId = 0;
  int actionId = 0;
  std::string lowImage;
  std::string middleImage;
  std::string highImage;
  int startButtonTextId = 0;
  int comicsNom = 0;
  int carId = 0;
  HUDViewType hudViewType = HUDViewType::Default;
  int eventStartNotificationLocalizationId = 0;
  int eventEndNotificationLocalizationId = 0;
  std::string notificationIcon;
  FIELDS(id, name, icon, bigIcon, lvls, nameBackgroundColorId, backgroundColorId, glowColorId, eventIcon,
         eventIconSmall, eventIconBackgroundColorId, nextCity, isEvent, eventType, addressableLabels, eventId,
         minTips, maxTips, temporaryEquipmentsIds, eventTokenIcon, eventTokenPrefab, wheelOfFortuneId,
         actionId, lowImage, middleImage, highImage, startButtonTextId, comicsNom, carId, hudViewType,
         eventStartNotificationLocalizationId, eventEndNotificationLocalizationId, notificationIcon)

  void OnDeSerealized() override;
};

class CityStorage : public BaseDataStorage<CityData> {
 public:
  static CityStorage& Get();

  int GetCityByLevel(int levelId) const;  // 0: no city has it
  const CityData* GetCityDataByLevel(int levelId) const;
  // Places count from 1; 0: not among them.
  int GetLevelNumberInCity(int levelId) const;
  std::string GetLevelName(int levelId) const;  // "2-1": its city, and its place there
  int GetCityNumber(int cityId) const;          // among the ordinary cities
};
