#pragma once
#include "engine/container/Container.h"
#include "engine/tasks/Signal.h"
#include "modules/application_state/IApplicationStateHandler.h"

class ApplicationStateController {
 public:
  explicit ApplicationStateController(All<IApplicationStateHandler> handlers)
      : handlers(std::move(handlers)) {}

  Task<> SendGameStarted(CancellationToken cancellationToken) {
    for (auto* handler : handlers) co_await handler->GameStarted(cancellationToken);
    gameStarted.Send();
  }
  void SendGameQuit() {
    for (auto* handler : handlers) handler->GameQuit();
  }
  Task<> WaitGameStarted(CancellationToken cancellationToken) {
    return gameStarted.Next(std::move(cancellationToken));
  }

 private:
  All<IApplicationStateHandler> handlers;
  Signal<> gameStarted;
};
