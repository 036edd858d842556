#include "server/GetXsollaTokenMessage.h"

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/device/Preferences.h"
#include "server/ClientServerMessage.h"
#include "storage/BaseUserData.h"

namespace {

constexpr const char* kPreference = "XsollaToken";

struct XsollaTokenOutModel {
  std::string uid;
  FIELDS(uid)
};

}  // namespace

Task<std::optional<XsollaTokenInModel>> GetXsollaTokenMessage::SendRequest(std::string uid) {
  ClientServerMessage message("get_xsolla_token", XsollaTokenOutModel{std::move(uid)});
  auto response = co_await message.Send<XsollaTokenInModel>();
  // Whoever has the token can pay with it.
  if (response) Preferences::Get().SetText(kPreference, BaseUserData::Encrypt(response->token));
  co_return response;
}

std::string GetXsollaTokenMessage::KeptToken() {
  auto kept = Preferences::Get().GetText(kPreference);
  if (kept.empty()) return "";
  try {
    return BaseUserData::Decrypt(kept);
  } catch (const std::exception& failure) {
    Log::Warning("[GetXsollaTokenMessage] The kept token can't be read: {}", failure.what());
    return "";
  }
}
