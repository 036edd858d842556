#pragma once
#include <fmt/format.h>

#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/events/SecondaryEventStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"

// Lets seasonal events run, for whoever plays: one for each of these items of their table.
inline void RunSeason(const std::vector<int>& items) {
  auto settings = *SettingsStorage::Get().GetObjectByID(0);
  settings.windowEventsUnlockLevel = 0;
  SettingsStorage::Get().UpdateItemByRemoteConfig(settings);
  if (!FeaturesDisablingStorage::Get().GetObjectByID(0)) Give<FeaturesDisablingStorage>(R"([{"id":0}])");
  if (!PlayerHelper::Get().IsInited()) PlayerHelper::Get().Init();
  if (!Utility::IsSetTimeDiffServer()) Utility::SetTimeDiffServer(0);
  for (int id = 900; int item : items) {
    Give<SecondaryEventsScheduleStorage>(fmt::format(
        R"([{{"id":{},"eventItemId":{},"eventType":1,"startTimeDate":"1970-01-01 00:00:00","endTimeDate":"2037-01-01 00:00:00"}}])",
        id++, item));
  }
}
