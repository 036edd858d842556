#include "modules/ios_support/WipeAccountNetworkCommand.h"

#include "game/player/UserServerId.h"

Task<> WipeAccountNetworkCommand::Send() {
  auto userId = UserServerId();
  if (userId.empty()) return CompletedTask();  // the backend doesn't know this player
  TaskSource<> wiped;
  auto callback = [wiped](auto&, const NetworkCommandResult& result) mutable {
    if (result.State == NetworkCommandResultState::Success) wiped.TrySetResult();
    return true;
  };
  networkTransportTools.Send("wipe_account", DeleteAccountMessageRequest{userId}, std::move(callback),
                             NetworkCommandDestination::Game, true);
  return wiped.GetTask();
}
