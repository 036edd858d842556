// Where content comes from that the game was not shipped with.
#pragma once
#include <string>

#include "engine/base/Run.h"
#include "engine/net/HttpClient.h"
#include "services/Settings.h"

struct RemoteContentUrls {
  static const std::string& MainCdn() { return Settings::Get().contentMain; }
  static const std::string& AdditionalCdn() { return Settings::Get().contentAdditional; }
  static std::string PathTestResource(const std::string& host) { return HostUrl(host, "test"); }
};

struct RemoteContentVersion {
  static constexpr int Version = 2;  // of the layout of that content
};
