#pragma once
#include "modules/network_transport/INetworkMessagesQueue.h"

// Has the queues to all backends.
struct INetworkMessagesQueueProvider {
  virtual ~INetworkMessagesQueueProvider() = default;
  // Both throw where there is none.
  virtual INetworkMessagesQueue& GetNetworkMessagesQueueByCommandDestination(
      NetworkCommandDestination commandDestination) const = 0;
  virtual INetworkMessagesQueue& GetNetworkMessagesQueueByType(NetworkMessagesQueueType queueType) const = 0;
  virtual void ForEachQueue(const std::function<void(INetworkMessagesQueue&)>& action) const = 0;
};
