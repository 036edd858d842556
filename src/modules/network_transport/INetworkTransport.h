#pragma once
#include "engine/base/Event.h"
#include "engine/tasks/Task.h"
#include "modules/network_transport/NetworkCommand.h"

enum class NetworkTransportStates { Stopped, Starting, Started, Stopping };

// The line to the backend. Each queue has one of its own.
struct INetworkTransport {
  Event<INetworkTransport&> OnConnected, OnDisconnected;

  virtual ~INetworkTransport() = default;
  virtual NetworkTransportStates State() const = 0;
  virtual bool Start() = 0;  // false: it is started already, or has nowhere to send to
  virtual bool Stop() = 0;   // what is on its way fails

  // The task itself fails only at the end of the game.
  virtual Task<NetworkCommandResult> Send(NetworkCommand command) = 0;
};
