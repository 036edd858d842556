#include "server/ReceivedSave.h"

#include "data/player/PlayerUserStorage.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/Preferences.h"
#include "server/GetSaveCommand.h"
#include "server/SavesData.h"
#include "server/UserServerId.h"

static constexpr int kTries = 3;

// Without it nothing that is stored here is worth keeping, and any save of the backend is newer.
static bool HasPlayerRecord() {
  bool isFound = false;
  DBHelper::CreateTableIfNotExists<PlayerUserData>();
  DBHelper::LoadAllObjects<PlayerUserData>([&](SqliteStatement&) { isFound = true; });
  return isFound;
}

GetSaveMessageRequest::GetSaveMessageRequest()
    : udid(Run::Get<DeviceInfo>().Id()),
      saveTime(HasPlayerRecord() ? Run::Get<Preferences>().GetInt("LastSaveTime") : 0),
      uid(UserServerId()) {}

bool ReceivedSave::Take(const std::string& payload) {
  if (TryTake(payload)) return true;
  if (++failures < kTries) return false;
  Log::Error("[ReceivedSave] The game starts without the backend's save, which stays as it is");
  SavesData::KeepBack();
  return true;
}

bool ReceivedSave::TryTake(const std::string& payload) {
  GetSaveMessageResponse response;
  try {
    ReadFromJson(payload, response);
  } catch (const std::exception& failure) {
    Log::Error("[ReceivedSave] {}", failure.what());
    return false;
  }
  if (!response.save.empty() && !SavesData::Apply(response.save, storagesStartup)) return false;
  SetUserServerId(response.uid);
  Log::Info("UID: {}", response.uid);
  GetSaveCommand::Country() = response.country;
  return true;
}
