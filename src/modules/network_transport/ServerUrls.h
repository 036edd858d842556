#pragma once
#include "engine/base/Run.h"
#include "modules/network_transport/NetworkCommand.h"
#include "services/Settings.h"

// Where the commands for a destination go.
struct HttpUrlsInfo {
  NetworkCommandDestination Destination = NetworkCommandDestination::Game;
  std::string Url;
};

struct ServerUrls {
  static const std::string& Game() { return Settings::Get().backend; }
};
