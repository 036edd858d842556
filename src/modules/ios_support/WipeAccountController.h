#pragma once
#include "engine/base/Log.h"
#include "modules/ios_support/IWipeAccountController.h"
#include "modules/ios_support/IWipeAccountNetworkCommand.h"

class WipeAccountController : public IWipeAccountController {
 public:
  explicit WipeAccountController(IWipeAccountNetworkCommand& wipeAccountNetworkCommand)
      : wipeAccountNetworkCommand(wipeAccountNetworkCommand) {}

  Task<> WipeAccount() override {
    Log::Info("WipeAccount start");
    co_await wipeAccountNetworkCommand.Send();
    Log::Info("WipeAccount successfully");
  }

 private:
  IWipeAccountNetworkCommand& wipeAccountNetworkCommand;
};
