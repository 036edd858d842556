#include "server/GetSaveCommandService.h"

#include "server/ReceivedSave.h"

Task<> GetSaveCommandService::Send() {
  isLoaded = false;
  ReceivedSave received(storagesStartup);
  while (!received.IsComplete()) co_await Ask(received);
  isLoaded = true;
}

Task<> GetSaveCommandService::Ask(ReceivedSave& received) {
  TaskSource<> answered;
  auto callback = [&received, answered](auto&, const NetworkCommandResult& result) mutable {
    if (result.State != NetworkCommandResultState::Success) return true;
    if (!received.Take(result.Payload.value_or(""))) return false;
    answered.TrySetResult();
    return true;
  };
  networkTransportTools.Send("get_save", received.Request(), std::move(callback),
                             NetworkCommandDestination::Game, true);
  return answered.GetTask();
}
