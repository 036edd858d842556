#include "server/SendLogsCommand.h"

#include <algorithm>

#include <fmt/chrono.h>

#include "engine/base/Base64.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceFolders.h"
#include "game/base/BuildNumber.h"
#include "game/base/ServerTime.h"
#include "game/player/UserServerId.h"
#include "server/ClientServerMessage.h"
#include "storage/LogFile.h"

namespace {

struct SendLogsMessageRequest {
  std::string title, body, file, oldFile;
  FIELDS(title, body, file, oldFile)
};

struct SendLogsMessageResponse {
  bool saved = false;
  FIELDS(saved)
};

// The newest bytes of the file as Base64; empty if there is no such file.
std::string ReadEnd(const std::string& path) {
  constexpr std::ptrdiff_t kMostBytes = 1'000'000;
  auto bytes = ReadFile(path).value_or("");
  return ToBase64({bytes.end() - std::min(std::ssize(bytes), kMostBytes), bytes.end()});
}

std::string Title() {
  return fmt::format("log_id{}_Android_{:%d-%m-%Y_%Hh%Mm%Ss}.txt", UserServerId(),
                     fmt::gmtime(std::time_t(Utility::GetUnixTime())));
}

std::string Body(const std::string& email, const std::string& text) {
  std::string body;
  if (!email.empty()) body += "email: " + email + "\n";
  if (!text.empty()) body += "text: " + text + "\n";
  return body + fmt::format("uid: {}\nbuildNumber: {}\n", UserServerId(), BuildNumber::Number);
}

}  // namespace

Task<bool> SendLogsCommand::SendRequest(std::string email, std::string text) {
  auto& folder = DeviceFolders::Get().cache;
  ClientServerMessage message("send_logs",
                              SendLogsMessageRequest{.title = Title(),
                                                     .body = Body(email, text),
                                                     .file = ReadEnd(LogFile::PathIn(folder)),
                                                     .oldFile = ReadEnd(LogFile::PathPrevIn(folder))});
  auto response = co_await message.Send<SendLogsMessageResponse>();
  if (response && response->saved) Log::Info("LogSaved");
  co_return response.has_value();
}
