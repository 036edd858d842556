#pragma once
#include <deque>

#include "engine/container/Container.h"
#include "modules/network_transport/INetworkErrorHandlerService.h"
#include "modules/network_transport/INetworkMessagesQueue.h"
#include "modules/network_transport/INetworkTransport.h"

class SequenceNetworkMessagesQueue : public INetworkMessagesQueue {
 public:
  // Seconds of game time between an attempt and the next one.
  static constexpr double ResendTimeStart = 5, ResendTimeStep = 5, ResendTimeEnd = 30;

  SequenceNetworkMessagesQueue(Lazy<INetworkErrorHandlerService> errorHandlerService,
                               INetworkTransport& networkTransport, NetworkMessagesQueueType queueType)
      : errorHandlerService(errorHandlerService), networkTransport(networkTransport), queueType(queueType) {}

  NetworkMessagesQueueType Type() const override { return queueType; }
  void Send(NetworkMessage message) override;
  size_t GetQueueLength() const override { return queue.size(); }

 private:
  enum class Verdict { Done, Dropped, Again };
  Task<> SendAll();
  Task<> SendUntilDone(NetworkMessage message);
  static Verdict Judge(const NetworkMessage& message, const NetworkCommandResult& result);

  Lazy<INetworkErrorHandlerService> errorHandlerService;
  INetworkTransport& networkTransport;
  NetworkMessagesQueueType queueType;
  std::deque<NetworkMessage> queue;
  int nextSequenceId = 0;
  bool isBusy = false;
};
