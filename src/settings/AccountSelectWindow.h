#pragma once
#include "engine/ui/Text.h"
#include "server/AuthCommand.h"
#include "ui/GameWindow.h"

// One of the two: where it is saved, how far it has come, and what choosing it costs.
class AccountSelectBlock : public Component {
 public:
  struct SavedGame {
    std::string uid;
    int city = 0, level = 0, lastEnterTime = 0;
  };
  struct Texts {
    int label = 0, progressLoss = 0, button = 0;
  };
  void Init(const SavedGame& game, const Texts& texts, std::function<void()> onChosen);
  FIELDS(labelText, uidText, levelText, lastEnterText, progressLossText, buttonText, button)

 private:
  Ref<Text> labelText, uidText, levelText, lastEnterText, progressLossText, buttonText;
  Ref<Button> button;
};

// The player's account has a saved game of another device: he keeps one of the two.
class AccountSelectWindow : public GameWindow<AccountSelectWindow> {
 public:
  // Ends when the backend knows what was chosen. The account's game is taken when the game starts again, so
  // it quits.
  static Task<> ShowAsync(AuthenticateMessageResponse response, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  bool canCloseWindowByEsc() const override { return false; }
  void OnHide() override;

  FIELDS(_localAccount, _serverAccount)

 private:
  void PreInit() override;

  Ref<AccountSelectBlock> _localAccount, _serverAccount;
  AuthenticateMessageResponse _authenticateMessageResponse;
  TaskSource<AuthCommand::Type> choice;
};

// Opens it when the backend tells of such a game.
struct AccountSelection : AccountChoice {
  Task<> ShowAccountSelectWindow(const AuthenticateMessageResponse& response) override {
    return AccountSelectWindow::ShowAsync(response, WindowPriority::FromClick);
  }
};
