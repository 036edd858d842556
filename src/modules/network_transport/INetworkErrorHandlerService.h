#pragma once

// Logs the failed attempts of all queues and tells them to every INetworkErrorHandler.
struct INetworkErrorHandlerService {
  virtual ~INetworkErrorHandlerService() = default;
  virtual void Initialize() = 0;  // begins to listen; the queues ask for it when they are used
};
