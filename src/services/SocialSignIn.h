// The player's account with the platform's game service, by which a save finds its way to a new device.
#pragma once
#include "services/Outcome.h"

enum class SignInStatus { Success, Failed, Cancelled };

class SocialSignIn {
 public:
  static SocialSignIn& Get();
  virtual ~SocialSignIn() = default;

  virtual Task<SignInStatus> SignInSilently() = 0;  // succeeds for those who have agreed once
  virtual Task<SignInStatus> AskToSignIn() = 0;     // the platform puts it to the player
  virtual bool IsSignedIn() const = 0;
  virtual std::string UserId() const = 0;  // empty without a sign-in
};
