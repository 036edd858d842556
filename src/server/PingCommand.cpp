#include "server/PingCommand.h"

#include "engine/base/Log.h"
#include "game/base/BuildNumber.h"
#include "game/base/ServerTime.h"
#include "server/ClientServerMessage.h"

namespace {

struct PingMessageRequest {
  int clientTime = Utility::GetClientUnixTime();
  int buildNumber = BuildNumber::Number;
  FIELDS(clientTime, buildNumber)
};

}  // namespace

Routine<PingMessageResponse> PingCommand::SendRequest() {
  for (ResendPauses pauses;; co_await pauses.Next()) {
    // A new request each time: an old one would be taken for a clock that is slow.
    ClientServerMessage message("ping", PingMessageRequest());
    auto response = co_await message.Send<PingMessageResponse>();
    if (!response) continue;
    Log::Write(response->state == 0 ? LogEntry::Info : LogEntry::Warning,
               fmt::format("Version state {}", response->state));
    Utility::SetTimeDiffServer(response->diffTime);
    co_return *response;
  }
}
