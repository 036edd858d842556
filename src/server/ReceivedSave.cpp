#include "server/ReceivedSave.h"

#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/UserServerId.h"
#include "server/GetSaveCommand.h"
#include "server/LastSaveTime.h"
#include "server/SavesData.h"

static constexpr int kTries = 3;

static bool HasPlayerRecord() {
  DBHelper::CreateTableIfNotExists<PlayerUserData>();
  bool hasRow = false;
  bool isRead = DBHelper::LoadAllObjects<PlayerUserData>([&](SqliteStatement&) { hasRow = true; });
  return hasRow || !isRead;
}

GetSaveMessageRequest::GetSaveMessageRequest(int saveTime)
    : udid(DeviceInfo::Get().Id()), saveTime(saveTime), uid(UserServerId()) {}

// A device that has lost all records takes any save of the backend. If it is killed before all has come back,
// it does so again.
ReceivedSave::ReceivedSave(DataManagement::IStoragesStartup& storagesStartup)
    : storagesStartup(storagesStartup) {
  if (!HasPlayerRecord()) ForgetLastSaveTime();
  saveTime = LastSaveTime();
}

bool ReceivedSave::Take(const std::string& payload) {
  if (TryTake(payload)) return true;
  if (++failures < kTries) return false;
  Log::Error("[ReceivedSave] The game starts without the backend's save, which stays as it is");
  SavesData::KeepBack();
  return isComplete = true;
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
  Log::Info("UID: {}", response.uid);
  if (!isMending && !response.save.empty()) {
    bool isSamePlayer = response.uid == UserServerId();
    isComplete = SavesData::Apply(response.save, storagesStartup, isSamePlayer);
    if (isComplete) SetUserServerId(response.uid);  // until then the records are the other player's
    return isComplete;
  }
  SetUserServerId(response.uid);
  isMending = isMending || SavesData::HasLost(storagesStartup);
  if (!isMending) return isComplete = true;
  if (std::exchange(saveTime, 0) != 0) return true;  // the next question is for an older save, too
  return isComplete = SavesData::Mend(response.save, storagesStartup);
}
