#include "server/GetSaveCommandService.h"

#include "server/ReceivedSave.h"

Task<> GetSaveCommandService::Send() {
  isLoaded = false;
  TaskSource<> loaded;
  ReceivedSave received(storagesStartup);
  auto callback = [this, loaded, received](auto&, const NetworkCommandResult& result) mutable {
    if (result.State != NetworkCommandResultState::Success) return true;
    if (!received.Take(result.Payload.value_or(""))) return false;
    isLoaded = true;
    loaded.TrySetResult();
    return true;
  };
  networkTransportTools.Send("get_save", GetSaveMessageRequest(), std::move(callback),
                             NetworkCommandDestination::Game, true);
  return loaded.GetTask();
}
