#include "server/ClientServerMessage.h"

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/net/HttpClient.h"
#include "game/base/ServerTime.h"
#include "services/Settings.h"
#include "services/SignCommand.h"

ClientServerMessage::ClientServerMessage(std::string path, std::string payload)
    : _netMessage{
          .Path = std::move(path), .TimeStamp = Utility::GetUnixTime(), .Payload = std::move(payload)} {
  _netMessage.Sign = SignCommand(_netMessage.Path, _netMessage.TimeStamp, Settings::Get().signSalt);
}

Routine<std::optional<std::string>> ClientServerMessage::Send() const {
  HttpRequest request{.url = HostUrl(Settings::Get().backend, _netMessage.Path),
                      .method = HttpRequest::Post,
                      .body = JsonHelper::ToJson(_netMessage),
                      .headers = {"Content-Type: application/json"},
                      .timeoutSeconds = TIMEOUT_VALUE};
  auto response = co_await HttpClient::Get().Send(std::move(request), Loop::ExitToken());
  if (!response.IsSuccess()) {
    Log::Warning("[ClientServerMessage] {}: {}", _netMessage.Path, response.error);
    co_return {};
  }
  auto answer = Read<NetMessage>(response.body);
  if (!answer) co_return {};
  if (answer->Status == 0) co_return std::move(answer->Payload);
  Log::Warning("[ClientServerMessage] {}: refused with status {}", _netMessage.Path, answer->Status);
  co_return {};
}

void ClientServerMessage::ReportUnreadable() const {
  Log::Error("[ClientServerMessage] the answer to {} can't be read", _netMessage.Path);
}
