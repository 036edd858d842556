#pragma once
#include "engine/container/Container.h"
#include "modules/network_transport/SequenceNetworkMessagesQueue.h"

// A service bound to this interface hears of every failed attempt.
struct INetworkErrorHandler {
  virtual ~INetworkErrorHandler() = default;
  virtual void OnTransportError(const NetworkCommand& command, const NetworkCommandResult& result) = 0;
};

class NetworkErrorHandlerService : Subscriber {
 public:
  NetworkErrorHandlerService(SequenceNetworkMessagesQueue& queue, All<INetworkErrorHandler> handlers);

 private:
  void OnTransportError(const NetworkCommand& command, const NetworkCommandResult& result,
                        int resendCount) const;
  SequenceNetworkMessagesQueue& queue;
  All<INetworkErrorHandler> handlers;
};
