#include "server/ReceivedSave.h"

#include <filesystem>

#include "data/player/PlayerUserStorage.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/Preferences.h"
#include "modules/data_management/StoragesConfig.h"
#include "server/GetSaveCommand.h"
#include "server/SavesData.h"
#include "server/UserServerId.h"
#include "storage/sqlite/DamagedDatabase.h"

static constexpr int kTries = 3;

static bool HasPlayerRecord() {
  bool isFound = false;
  DBHelper::CreateTableIfNotExists<PlayerUserData>();
  DBHelper::LoadAllObjects<PlayerUserData>([&](SqliteStatement&) { isFound = true; });
  return isFound;
}
static bool HasModulesRecords() {
  auto path = DataManagement::StoragesConfig().FullPathToUserData();
  SetAsideIfDamaged(path);
  return std::filesystem::exists(path);
}

// A device that has lost a part of the records takes any save of the backend, as if it had never saved.
GetSaveMessageRequest::GetSaveMessageRequest()
    : udid(Run::Get<DeviceInfo>().Id()),
      saveTime(HasPlayerRecord() && HasModulesRecords() ? Run::Get<Preferences>().GetInt("LastSaveTime") : 0),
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
