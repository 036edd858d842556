#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"
#include "game/base/EEventType.h"

// When an event city is open.
struct EventScheduleData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/EventScheduleData", "eventScheduleStorage"};
  std::string startTimeDate;
  std::string endTimeDate;
  int cityNom = 0;
  int backgroundColor = 0;
  int backgroundCageColor = 0;
  FIELDS(id, startTimeDate, endTimeDate, cityNom, backgroundColor, backgroundCageColor)

  // Taken from the city
  bool isStoryMod = false;
  std::vector<int> temporaryEquipmentsIds;
  std::string eventTokenIconPath;
  std::string eventTokenPrefabPath;
  int wheelOfFortuneId = 0;
  EEventType EventType() const { return eventType; }

  void OnDeSerealized() override;
  void UpdateDataAfterUpdateApp();  // from its city, anew
  int StartTime() const { return startTime; }
  int EndTime() const { return endTime; }

 private:
  int startTime = 0, endTime = 0;
  EEventType eventType = EEventType::None;
};

class EventScheduleStorage : public BaseDataStorage<EventScheduleData> {
 public:
  static EventScheduleStorage& Get();

 private:
  void OnChanged() override;
};
