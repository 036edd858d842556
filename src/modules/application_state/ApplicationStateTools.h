#pragma once
#include "modules/application_state/ApplicationStateController.h"
#include "modules/application_state/IApplicationStateTools.h"

class ApplicationStateTools : public IApplicationStateTools {
 public:
  explicit ApplicationStateTools(ApplicationStateController& controller) : controller(controller) {}

  Task<> SendGameStarted(CancellationToken cancellationToken) override {
    return controller.SendGameStarted(std::move(cancellationToken));
  }
  void SendGameQuit() override { controller.SendGameQuit(); }
  Task<> WaitGameStarted(CancellationToken cancellationToken) override {
    return controller.WaitGameStarted(std::move(cancellationToken));
  }

 private:
  ApplicationStateController& controller;
};
