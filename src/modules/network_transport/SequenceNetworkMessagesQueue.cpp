#include "modules/network_transport/SequenceNetworkMessagesQueue.h"

#include <algorithm>

#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "services/Settings.h"
#include "services/SignCommand.h"

void SequenceNetworkMessagesQueue::Send(NetworkMessage message) {
  errorHandlerService->Initialize();
  message.Command.Sequence = nextSequenceId++;
  queue.push_back(std::move(message));
  if (!isBusy) SendAll().Forget();
}

Task<> SequenceNetworkMessagesQueue::SendAll() {
  isBusy = true;
  while (!queue.empty()) {
    auto message = std::move(queue.front());
    queue.pop_front();
    co_await SendUntilDone(std::move(message));
  }
  isBusy = false;
}

Task<> SequenceNetworkMessagesQueue::SendUntilDone(NetworkMessage message) {
  auto& command = message.Command;
  command.TimeStamp = Utility::GetClientUnixTime();
  command.Sign = SignCommand(command.Path, command.TimeStamp, Settings::Get().signSalt);
  double resendTime = ResendTimeStart;
  for (int resendsCount = 0;; ++resendsCount) {
    auto result = co_await networkTransport.Send(command);
    auto verdict = Judge(message, result);
    if (verdict == Verdict::Done) co_return;
    OnTransportError.Raise(*this, command, result, resendsCount);
    if (verdict == Verdict::Dropped) co_return;
    co_await Seconds(resendTime, Loop::ExitToken());
    resendTime = std::min(resendTime + ResendTimeStep, ResendTimeEnd);
  }
}

// A caller that fails over a result counts like a failed attempt.
SequenceNetworkMessagesQueue::Verdict SequenceNetworkMessagesQueue::Judge(
    const NetworkMessage& message, const NetworkCommandResult& result) {
  bool isSuccess = result.State == NetworkCommandResultState::Success;
  try {
    if (!message.Callback(message.Command, result)) return Verdict::Again;
  } catch (...) {
    ReportFailure(std::current_exception(), std::source_location::current());
    isSuccess = false;
  }
  if (isSuccess) return Verdict::Done;
  return message.NeedResend ? Verdict::Again : Verdict::Dropped;
}
