#pragma once
#include <functional>

#include "engine/base/Json.h"
#include "modules/Facade.h"
#include "modules/network_transport/NetworkCommand.h"

// Sends commands to the backend, one after the other.
struct INetworkTransportTools : Facade<INetworkTransportTools> {
  // Hears the result of each attempt. False: the result is of no use, send the command again.
  using Callback = std::function<bool(const NetworkCommand&, const NetworkCommandResult&)>;

  // A command that fails is given up, unless it needs to be sent again until it succeeds.
  template <class T>
  void Send(std::string path, const T& data, Callback callback,
            NetworkCommandDestination destination = NetworkCommandDestination::Game,
            bool needResend = false) {
    NetworkCommand command{.Path = std::move(path), .Destination = destination};
    command.Payload = ToJson(data, JsonMapping::General);
    Send(std::move(command), std::move(callback), needResend);
  }

 protected:
  virtual void Send(NetworkCommand command, Callback callback, bool needResend) = 0;
};
