#pragma once
#include <deque>

#include "engine/base/Event.h"
#include "modules/network_transport/HttpNetworkTransport.h"
#include "modules/network_transport/INetworkTransportTools.h"

struct NetworkMessage {
  bool NeedResend = false;
  NetworkCommand Command;
  INetworkTransportTools::Callback Callback;
};

// Commands leave in the order in which they came. The next one waits until the one before it has succeeded or
// is given up.
class SequenceNetworkMessagesQueue {
 public:
  // Seconds of game time between an attempt and the next one.
  static constexpr double ResendTimeStart = 5, ResendTimeStep = 5, ResendTimeEnd = 30;

  // An attempt has failed, after so many others.
  Event<const NetworkCommand&, const NetworkCommandResult&, int> OnTransportError;

  void Send(NetworkMessage message);
  size_t GetQueueLength() const { return queue.size(); }  // without the one that is on its way

 private:
  enum class Verdict { Done, Dropped, Again };
  Task<> SendAll();
  Task<> SendUntilDone(NetworkMessage message);
  static Verdict Judge(const NetworkMessage& message, const NetworkCommandResult& result);

  HttpNetworkTransport networkTransport;
  std::deque<NetworkMessage> queue;
  int nextSequenceId = 0;
  bool isBusy = false;
};
