#pragma once
#include "engine/base/Event.h"
#include "modules/network_transport/INetworkTransportTools.h"

enum class NetworkMessagesQueueType { Game };

struct NetworkMessage {
  bool NeedResend = false;
  NetworkCommand Command;
  INetworkTransportTools::Callback Callback;
};

// Commands leave in the order in which they came. The next one waits until the one before it has succeeded or
// is given up.
struct INetworkMessagesQueue {
  // An attempt has failed, after so many others.
  Event<INetworkMessagesQueue&, const NetworkCommand&, const NetworkCommandResult&, int> OnTransportError;

  virtual ~INetworkMessagesQueue() = default;
  virtual NetworkMessagesQueueType Type() const = 0;
  virtual void Send(NetworkMessage message) = 0;
  virtual size_t GetQueueLength() const = 0;  // without the one that is on its way
};
