#pragma once
#include "modules/network_transport/NetworkCommand.h"

// A service bound to this interface hears of every failed attempt.
struct INetworkErrorHandler {
  virtual ~INetworkErrorHandler() = default;
  virtual void OnTransportError(std::string_view queueType, const NetworkCommand& command,
                                const NetworkCommandResult& commandResult) = 0;
};
