#pragma once
#include "engine/base/Fields.h"
#include "engine/base/Upward.h"
#include "engine/tasks/Task.h"

// Progress that the backend keeps for the player's account with the platform's game service.
struct AuthenticateMessageResponse {
  std::string uid;
  int utime = 0;  // when it was saved; 0: there is none beside this device's own
  int city = 0;
  int level = 0;
  FIELDS(uid, utime, city, level)
};

struct AccountChoice : Upward<AccountChoice> {
  // Ends when the player has decided which progress to keep.
  virtual Task<> ShowAccountSelectWindow(const AuthenticateMessageResponse&) { return CompletedTask(); }
};

// Links the account to this player.
namespace AuthCommand {

enum Type { SignIn, KeepLocal, TakeAccount, SignOut };

// Ends when it is done; if there is other progress, when the player has chosen.
Task<> SendRequest(Type type);

}  // namespace AuthCommand
