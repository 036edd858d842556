#include "modules/network_transport/NetworkErrorHandlerService.h"

#include "engine/base/Log.h"

NetworkErrorHandlerService::NetworkErrorHandlerService(SequenceNetworkMessagesQueue& queue,
                                                       All<INetworkErrorHandler> handlers)
    : queue(queue), handlers(std::move(handlers)) {
  queue.OnTransportError.Subscribe(this, [this](auto& command, auto& result, int resendCount) {
    OnTransportError(command, result, resendCount);
  });
}

void NetworkErrorHandlerService::OnTransportError(const NetworkCommand& command,
                                                  const NetworkCommandResult& result, int resendCount) const {
  std::string text = "[NetworkErrorsHandlerService] !!!Transport error!!!";
  auto add = [&](std::string_view name, const auto& value) {
    text += fmt::format("\n{:28}{}:{}", "", name, value);
  };
  add("command.Path", command.Path);
  add("command.Type", NameOf(command.Type));
  add("command.Sequence", command.Sequence);
  add("command.TimeStamp", command.TimeStamp);
  add("command.Status", command.Status);
  add("command.Destination", NameOf(command.Destination));
  add("result.State", NameOf(result.State));
  add("result.Code", result.Code);
  add("result.Error", result.Error);
  add("resendCount", resendCount);
  add("queueCount", queue.GetQueueLength());
  add("queueType", "Game");
  Log::Error("{}", text);
  for (auto* handler : handlers) handler->OnTransportError(command, result);
}
