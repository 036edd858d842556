#pragma once
#include "modules/gameplay_components/ILockedButtonsStateTools.h"
#include "modules/gameplay_components/LockedButtonsStateController.h"

class LockedButtonsStateTools : public ILockedButtonsStateTools {
 public:
  explicit LockedButtonsStateTools(LockedButtonsStateController& controller) : controller(controller) {}

  Task<> SendUnlockedButton(TutorialUnlockButtonType type, CancellationToken cancellationToken) override {
    return controller.SendUnlockedButton(type, std::move(cancellationToken));
  }

 private:
  LockedButtonsStateController& controller;
};
