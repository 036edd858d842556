#pragma once
#include "ui/GameWindow.h"

enum class AccountWarningWindowState { Delete, DeleteConfirm, Deleted };

// Deletes the player's account: asks, asks again, and tells when the backend has done it.
class AccountWarningWindow : public GameWindow<AccountWarningWindow> {
 public:
  static Task<> ShowAsync(AccountWarningWindowState state, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  bool canCloseWindowByEsc() const override { return _windowState != AccountWarningWindowState::Deleted; }

  FIELDS(deleteBlock, areYouSureBlock, accountDeletedBlock, deleteButton, cancelButton, confirmButton)

 private:
  void PreInit() override;
  Task<> GoOn();

  Ref<Element> deleteBlock, areYouSureBlock, accountDeletedBlock;
  Ref<Button> deleteButton, cancelButton, confirmButton;
  AccountWarningWindowState _windowState{};
};
