#pragma once
#include <map>

#include "engine/container/Container.h"
#include "modules/network_transport/INetworkMessagesQueueProvider.h"

class NetworkMessagesQueueProvider : public INetworkMessagesQueueProvider {
 public:
  using QueueTypes = std::map<NetworkCommandDestination, NetworkMessagesQueueType>;

  NetworkMessagesQueueProvider(All<INetworkMessagesQueue> queues, QueueTypes typesByDestination)
      : typesByDestination(std::move(typesByDestination)) {
    for (auto* queue : queues) queuesByType[queue->Type()] = queue;
  }

  INetworkMessagesQueue& GetNetworkMessagesQueueByCommandDestination(
      NetworkCommandDestination commandDestination) const override {
    return GetNetworkMessagesQueueByType(typesByDestination.at(commandDestination));
  }
  INetworkMessagesQueue& GetNetworkMessagesQueueByType(NetworkMessagesQueueType queueType) const override {
    return *queuesByType.at(queueType);
  }
  void ForEachQueue(const std::function<void(INetworkMessagesQueue&)>& action) const override {
    for (auto& [type, queue] : queuesByType) action(*queue);
  }

 private:
  std::map<NetworkMessagesQueueType, INetworkMessagesQueue*> queuesByType;
  QueueTypes typesByDestination;
};
