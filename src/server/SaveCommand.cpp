#include "server/SaveCommand.h"

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/device/DeviceInfo.h"
#include "game/base/ServerTime.h"
#include "game/player/UserServerId.h"
#include "server/ClientServerMessage.h"
#include "server/LastSaveTime.h"
#include "server/SavesData.h"

namespace {

struct SaveMessageRequest {
  std::string udid = DeviceInfo::Get().Id();
  std::string save;
  std::string uid = UserServerId();
  int saveTime = 0;
  FIELDS(udid, save, uid, saveTime)
};

struct SaveMessageResponse {
  int saveTime = 0;
  std::string uid;
  FIELDS(saveTime, uid)
};

struct GetSaveTimeMessageRequest {
  void Fields(Archive&) {}
};

struct GetSaveTimeMessageResponse {
  int saveTime = 0;
  FIELDS(saveTime)
};

}  // namespace

Task<bool> SaveCommand::SendRequest(DataManagement::IStoragesContainer& storagesContainer, int saveTime) {
  auto save = co_await SavesData::Collect(storagesContainer);
  if (!save) {
    Log::Warning("[SaveCommand] Not all that the player has could be read: the backend keeps its save");
    co_return true;
  }
  // Even if this save gets lost, an older one must not come back.
  SetLastSaveTime(CantBeSaveTime(saveTime) ? Utility::GetUnixTime() : saveTime);
  ClientServerMessage message("save",
                              SaveMessageRequest{.save = std::move(*save), .saveTime = LastSaveTime()});
  auto response = co_await message.Send<SaveMessageResponse>();
  if (!response) co_return false;
  SetLastSaveTime(response->saveTime);
  SetUserServerId(response->uid);
  co_return true;
}

Task<bool> GetSaveTimeCommand::SendRequest(DataManagement::IStoragesContainer& storagesContainer) {
  ClientServerMessage message("ts", GetSaveTimeMessageRequest());
  auto response = co_await message.Send<GetSaveTimeMessageResponse>();
  if (!response) co_return false;
  co_return co_await SaveCommand::SendRequest(storagesContainer, response->saveTime);
}
