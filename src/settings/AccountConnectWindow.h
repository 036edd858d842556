#pragma once
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// Invites the player to keep his progress online. The sign-in brings gems.
class AccountConnectWindow : public GameWindow<AccountConnectWindow> {
 public:
  static Task<> Show(WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(bonusCountText, connectButton)

 private:
  void PreInit() override;
  Task<> Connect();

  Ref<Text> bonusCountText;
  Ref<Button> connectButton;
};
