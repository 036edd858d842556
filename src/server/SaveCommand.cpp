#include "server/SaveCommand.h"

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/Preferences.h"
#include "server/ClientServerMessage.h"
#include "server/SavesData.h"
#include "server/UserServerId.h"

namespace {

struct SaveMessageRequest {
  std::string udid = Run::Get<DeviceInfo>().Id();
  std::string save;
  std::string uid = UserServerId();
  int saveTime = Run::Get<Preferences>().GetInt("LastSaveTime");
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

void ReportPart() {
  Log::Warning("[SaveCommand] The backend keeps its save: not all that the player has could be read");
}

}  // namespace

Task<> SaveCommand::SendRequest(DataManagement::IStoragesContainer& storagesContainer) {
  auto save = co_await SavesData::Collect(storagesContainer);
  if (!save) co_return ReportPart();
  ClientServerMessage message("save", SaveMessageRequest{.save = std::move(*save)});
  auto response = co_await message.Send<SaveMessageResponse>();
  if (!response) co_return;
  Run::Get<Preferences>().SetInt("LastSaveTime", response->saveTime);
  SetUserServerId(response->uid);
}

Task<> GetSaveTimeCommand::SendRequest(DataManagement::IStoragesContainer& storagesContainer) {
  // With a new time but without a new save, the next start would not ask for the one that is there.
  if (!SavesData::IsWhole()) co_return ReportPart();
  ClientServerMessage message("ts", GetSaveTimeMessageRequest());
  auto response = co_await message.Send<GetSaveTimeMessageResponse>();
  if (!response) co_return;
  Run::Get<Preferences>().SetInt("LastSaveTime", response->saveTime);
  co_await SaveCommand::SendRequest(storagesContainer);
}
