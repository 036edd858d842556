#include "server/GetSaveCommand.h"

#include "engine/base/Run.h"
#include "game/player/UserServerId.h"
#include "server/ClientServerMessage.h"
#include "server/LastSaveTime.h"
#include "server/ReceivedSave.h"
#include "server/SocialController.h"

namespace {

struct AccountSaveRequest : GetSaveMessageRequest {
  std::string pf_token = SocialController::Get().SocialId();
  FIELDS_AFTER(GetSaveMessageRequest, pf_token)
};

}  // namespace

std::string& GetSaveCommand::Country() {
  struct LastCountry {
    std::string name;
  };
  return Run::Get<LastCountry>().name;
}

// What this device has saved meanwhile is no other's.
Task<std::optional<bool>> GetSaveCommand::HasNewer() {
  for (;;) {
    int known = LastSaveTime();
    ClientServerMessage message("get_save", AccountSaveRequest{GetSaveMessageRequest(known)});
    auto response = co_await message.Send<GetSaveMessageResponse>();
    if (!response) co_return std::nullopt;
    SetUserServerId(response->uid);  // a new one if the player was deleted on another device
    if (response->save.empty() || known == LastSaveTime()) co_return !response->save.empty();
  }
}

Task<> GetSaveCommand::SendRequest(DataManagement::IStoragesStartup& storagesStartup) {
  ReceivedSave received(storagesStartup);
  for (ResendPauses pauses;; co_await pauses.Next()) {
    ClientServerMessage message("get_save", AccountSaveRequest{received.Request()});
    auto payload = co_await message.Send();
    if (payload) received.Take(*payload);
    if (received.IsComplete()) co_return;
  }
}
