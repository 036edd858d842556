#include "modules/network_transport/NetworkErrorHandlerService.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

void NetworkErrorHandlerService::Initialize() {
  if (std::exchange(isInitialized, true)) return;
  queues.ForEachQueue([this](INetworkMessagesQueue& queue) {
    queue.OnTransportError.Subscribe(this, [this](auto& queue, auto& command, auto& result, int resendCount) {
      OnTransportError(queue, command, result, resendCount);
    });
  });
}

void NetworkErrorHandlerService::OnTransportError(const INetworkMessagesQueue& queue,
                                                  const NetworkCommand& command,
                                                  const NetworkCommandResult& result, int resendCount) const {
  static constexpr std::string_view kLines =
      "command.Path:{}\ncommand.Type:{}\ncommand.Sequence:{}\ncommand.TimeStamp:{} \ncommand.Status:{} \n"
      "command.Destination:{}\nresult.State:{} \nresult.Code:{}\nresult.Error:{}\nresendCount:{}\n"
      "queueCount: {}\nqueueType: {}";
  auto lines = fmt::format(kLines, command.Path, NameOf(command.Type), command.Sequence, command.TimeStamp,
                           command.Status, NameOf(command.Destination), NameOf(result.State), result.Code,
                           result.Error, resendCount, queue.GetQueueLength(), NameOf(queue.Type()));
  static const std::string kNewLine = "\n" + std::string(28, ' ');
  Log::Error("[NetworkErrorsHandlerService] !!!Transport error!!!{}{}", kNewLine,
             Replace(lines, "\n", kNewLine));
  for (auto* handler : handlers) handler->OnTransportError(NameOf(queue.Type()), command, result);
}
