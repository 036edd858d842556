#pragma once
#include "game/base/ServerTime.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"

// Puts the player into a level of an event of that kind, or back into the main game.
inline void PlayEvent(EEventType type) {
  constexpr int kId = 900;
  CityData city;
  city.id = kId;
  city.eventType = type;
  CityStorage::Get().UpdateItemByRemoteConfig(city);
  Utility::SetTimeDiffServer(0);
  auto& calendar = EventScheduleController::Get();
  calendar.Init();
  EventScheduleData event;
  event.id = calendar.CurrentEvent() ? calendar.CurrentEvent()->id : kId;  // takes that one's place
  event.cityNom = kId;
  event.startTimeDate = "1970-01-01 00:00:00";
  event.endTimeDate = "2038-01-01 00:00:00";
  EventScheduleStorage::Get().UpdateItemByRemoteConfig(event);
  LevelIsInEventState::Set(type >= EEventType::StoryMode);
}
