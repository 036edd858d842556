#include "modules/network_transport/HttpNetworkTransport.h"

#include "engine/net/HttpClient.h"
#include "engine/tasks/Loop.h"
#include "modules/network_transport/JsonNetworkMessageSerializer.h"

using enum NetworkCommandResultState;

HttpNetworkTransport::HttpNetworkTransport()
    : HttpNetworkTransport(Run::Get<JsonNetworkMessageSerializer>(),
                           {{NetworkCommandDestination::Game, ServerUrls::Game()}}, true) {}

HttpNetworkTransport::HttpNetworkTransport(INetworkMessageSerializer& serializer,
                                           const std::vector<HttpUrlsInfo>& urls, bool autoStart)
    : serializer(serializer) {
  for (auto& info : urls) this->urls[info.Destination] = info.Url;
  if (autoStart) HttpNetworkTransport::Start();
}

NetworkTransportStates HttpNetworkTransport::State() const {
  return stopTokenSource ? NetworkTransportStates::Started : NetworkTransportStates::Stopped;
}

bool HttpNetworkTransport::Start() {
  if (stopTokenSource || urls.empty()) return false;
  stopTokenSource = std::make_unique<CancellationSource>(Loop::ExitToken());
  OnConnected.Raise(*this);
  return true;
}

bool HttpNetworkTransport::Stop() {
  if (!stopTokenSource) return false;
  std::exchange(stopTokenSource, nullptr)->Cancel();
  OnDisconnected.Raise(*this);
  return true;
}

NetworkCommandResult HttpNetworkTransport::ReadResult(const HttpResponse& response) const {
  NetworkCommandResult result{.Code = response.status, .State = ErrorOnDeserialize, .Error = response.error};
  try {
    auto answer = serializer.Deserialize(response.body);
    result.Payload = std::move(answer.Payload);
    result.PayloadByteArray = std::move(answer.PayloadByteArray);
    result.State = !response.IsSuccess() ? ErrorOnSend : answer.Status != 0 ? ErrorOnServer : Success;
  } catch (const std::exception& failure) {
    if (result.Error.empty()) result.Error = failure.what();
  }
  return result;
}

Task<NetworkCommandResult> HttpNetworkTransport::Send(NetworkCommand command) {
  if (!stopTokenSource) co_return {.State = ErrorOnSend, .Error = "the transport is stopped"};
  auto url = urls.find(command.Destination);
  if (url == urls.end()) co_return {.State = ErrorOnSend, .Error = "the destination has no address"};
  HttpRequest request{
      .url = HostUrl(url->second, command.Path),
      .method = HttpRequest::Post,
      .body = serializer.Serialize(command),
      .headers = {"Content-Type: application/json"},
      .timeoutSeconds = double(command.OverrideTimeout > 0 ? command.OverrideTimeout : DefaultTimeout)};
  try {
    co_return ReadResult(co_await HttpClient::Get().Send(std::move(request), stopTokenSource->Token()));
  } catch (const OperationCancelled&) {
    if (Loop::ExitToken().IsCancelled()) throw;
    co_return {.State = ErrorOnSend, .Error = "the transport was stopped"};
  }
}
