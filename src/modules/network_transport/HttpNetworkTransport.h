#pragma once
#include <memory>

#include "engine/tasks/Task.h"
#include "modules/network_transport/NetworkCommand.h"

// Carries one command at a time to the backend.
class HttpNetworkTransport {
 public:
  static constexpr int DefaultTimeout = 15;  // seconds

  HttpNetworkTransport() { Start(); }

  bool Start();  // false: it is started already
  bool Stop();   // what is on its way fails

  // Fails only at the end of the game.
  Task<NetworkCommandResult> Send(NetworkCommand command);

 private:
  std::unique_ptr<CancellationSource> stopTokenSource;  // while it is started
};
