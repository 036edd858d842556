#include "modules/network_transport/HttpNetworkTransport.h"

#include "engine/base/Json.h"
#include "engine/base/Run.h"
#include "engine/net/HttpClient.h"
#include "engine/tasks/Loop.h"
#include "services/Settings.h"

using enum NetworkCommandResultState;

static NetworkCommandResult ReadResult(const HttpResponse& response) {
  NetworkCommandResult result{.Code = response.status, .State = ErrorOnDeserialize, .Error = response.error};
  try {
    auto answer = FromJson<NetworkCommand>(response.body, JsonMapping::General);
    result.Payload = std::move(answer.Payload);
    result.PayloadByteArray = std::move(answer.PayloadByteArray);
    result.State = !response.IsSuccess() ? ErrorOnSend : answer.Status != 0 ? ErrorOnServer : Success;
  } catch (const std::exception& failure) {
    if (result.Error.empty()) result.Error = failure.what();
  }
  return result;
}

bool HttpNetworkTransport::Start() {
  if (stopTokenSource) return false;
  stopTokenSource = std::make_unique<CancellationSource>(Loop::ExitToken());
  return true;
}

bool HttpNetworkTransport::Stop() {
  if (!stopTokenSource) return false;
  std::exchange(stopTokenSource, nullptr)->Cancel();
  return true;
}

Task<NetworkCommandResult> HttpNetworkTransport::Send(NetworkCommand command) {
  if (!stopTokenSource) co_return {.State = ErrorOnSend, .Error = "the transport is stopped"};
  HttpRequest request{
      .url = HostUrl(Run::Get<Settings>().backend, command.Path),
      .method = HttpRequest::Post,
      .body = ToJson(command, JsonMapping::General),
      .headers = {"Content-Type: application/json"},
      .timeoutSeconds = double(command.OverrideTimeout > 0 ? command.OverrideTimeout : DefaultTimeout)};
  try {
    co_return ReadResult(co_await Run::Get<HttpClient>().Send(std::move(request), stopTokenSource->Token()));
  } catch (const OperationCancelled&) {
    if (Loop::ExitToken().IsCancelled()) throw;
    co_return {.State = ErrorOnSend, .Error = "the transport was stopped"};
  }
}
