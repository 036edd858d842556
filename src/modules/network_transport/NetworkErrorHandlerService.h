#pragma once
#include "engine/container/Container.h"
#include "modules/network_transport/INetworkErrorHandler.h"
#include "modules/network_transport/INetworkErrorHandlerService.h"
#include "modules/network_transport/INetworkMessagesQueueProvider.h"

class NetworkErrorHandlerService : public INetworkErrorHandlerService, Subscriber {
 public:
  NetworkErrorHandlerService(INetworkMessagesQueueProvider& queues, All<INetworkErrorHandler> handlers)
      : queues(queues), handlers(std::move(handlers)) {}

  void Initialize() override;

 private:
  void OnTransportError(const INetworkMessagesQueue& queue, const NetworkCommand& command,
                        const NetworkCommandResult& result, int resendCount) const;

  INetworkMessagesQueueProvider& queues;
  All<INetworkErrorHandler> handlers;
  bool isInitialized = false;
};
