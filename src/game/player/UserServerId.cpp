#include "game/player/UserServerId.h"

#include "engine/device/Preferences.h"
#include "services/Services.h"

static constexpr const char* kPreference = "UserServerID";

std::string UserServerId() { return Preferences::Get().GetText(kPreference); }

void SetUserServerId(const std::string& uid) {
  if (uid.empty()) return;
  Utility::TryInitUserID(uid);
  Preferences::Get().SetText(kPreference, uid);
}

void ForgetUserServerId() { Preferences::Get().Remove(kPreference); }

void Utility::TryInitUserID(const std::string& uid) {
  if (uid.empty() || !UserServerId().empty()) return;
  Attribution::Get().SetUserId(uid);
  Advertising::Get().SetUserId(uid);
  Analytics::Get().SetUserId(uid);
  CrashReports::Get().SetUserId(uid);
}
