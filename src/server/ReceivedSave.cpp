#include "server/ReceivedSave.h"

#include "data/player/PlayerUserStorage.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "modules/data_management/StoragesConfig.h"
#include "server/GetSaveCommand.h"
#include "server/LastSaveTime.h"
#include "server/SavesData.h"
#include "server/UserServerId.h"
#include "storage/sqlite/DamagedDatabase.h"

static constexpr int kTries = 3;

static bool HasPlayerRecord() {
  struct : BaseUserDataStorage<PlayerUserData> {
    PlayerUserData* GetDataOrCreateNew(int id, bool) override { return items.Find(id); }
  } stored;
  stored.InitItems();
  return stored.All().Count() > 0 || stored.IsLoadFailed();
}
static bool HasModulesRecords() {
  auto path = DataManagement::StoragesConfig().FullPathToUserData();
  SetAsideIfDamaged(path);
  try {
    return SqliteConnection(path).Prepare("SELECT 1 FROM sqlite_master").Step();
  } catch (const SqliteError&) {
    return true;  // as far as can be told now
  }
}

// A device that has lost a part of the records takes any save of the backend. If it is killed before all has
// come back, it does so again.
GetSaveMessageRequest::GetSaveMessageRequest() : udid(DeviceInfo::Get().Id()), uid(UserServerId()) {
  if (!HasPlayerRecord() || !HasModulesRecords()) ForgetLastSaveTime();
  saveTime = LastSaveTime();
}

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
  GetSaveCommand::Country() = response.country;
  SetUserServerId(response.uid);
  Log::Info("UID: {}", response.uid);
  return response.save.empty() || SavesData::Apply(response.save, storagesStartup);
}
