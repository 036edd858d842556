#include "modules/network_transport/NetworkErrorHandlerService.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

NetworkErrorHandlerService::NetworkErrorHandlerService(SequenceNetworkMessagesQueue& queue,
                                                       All<INetworkErrorHandler> handlers)
    : queue(queue), handlers(std::move(handlers)) {
  queue.OnTransportError.Subscribe(this, [this](auto& command, auto& result, int resendCount) {
    OnTransportError(command, result, resendCount);
  });
}

void NetworkErrorHandlerService::OnTransportError(const NetworkCommand& command,
                                                  const NetworkCommandResult& result, int resendCount) const {
  static constexpr std::string_view kLines =
      "command.Path:{}\ncommand.Type:{}\ncommand.Sequence:{}\ncommand.TimeStamp:{} \ncommand.Status:{} \n"
      "command.Destination:{}\nresult.State:{} \nresult.Code:{}\nresult.Error:{}\nresendCount:{}\n"
      "queueCount: {}\nqueueType: Game";
  auto lines = fmt::format(kLines, command.Path, NameOf(command.Type), command.Sequence, command.TimeStamp,
                           command.Status, NameOf(command.Destination), NameOf(result.State), result.Code,
                           result.Error, resendCount, queue.GetQueueLength());
  static const std::string kNewLine = "\n" + std::string(28, ' ');
  Log::Error("[NetworkErrorsHandlerService] !!!Transport error!!!{}{}", kNewLine,
             Replace(lines, "\n", kNewLine));
  for (auto* handler : handlers) handler->OnTransportError(command, result);
}
