// Signs the player in with the platform's game service, through which progress finds its way to a new device.
#pragma once
#include <string>

#include "engine/base/Run.h"
#include "engine/tasks/Task.h"

class SocialController {
 public:
  enum TypeStart { StartGame, FromSettings };
  static constexpr int kGems = 5;  // for the first sign-in

  static SocialController& Get() { return Run::Get<SocialController>(); }

  // As the game starts, only those are signed in who have agreed before and not signed out since, and the
  // start doesn't wait long for it. From the settings the player is asked; it ends when it is decided.
  Task<> Start(TypeStart typeStart);
  void SignOut();

  bool Authenticated() const;
  std::string SocialId() const;  // of the player's account; empty without a sign-in

 private:
  Task<> Authenticate(TypeStart typeStart);
  Task<> RestoreIsSyncedState();

  bool isAuthenticated = false;
};
