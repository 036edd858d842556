#include "services/local/LocalSocialSignIn.h"

#include "engine/device/SystemQuestions.h"
#include "services/local/OutsideWorld.h"

std::string LocalSocialSignIn::UserId() const { return isSignedIn ? OutsideWorld::Get().account : ""; }

Task<SignInStatus> LocalSocialSignIn::SignInSilently() {
  auto reached = co_await OutsideWorld::Get().Reach();
  isSignedIn = reached && record->hasAgreed;
  if (!reached) co_return SignInStatus::Failed;
  co_return isSignedIn ? SignInStatus::Success : SignInStatus::Cancelled;
}

Task<SignInStatus> LocalSocialSignIn::AskToSignIn() {
  if (!record->hasAgreed) {
    record->hasAgreed = co_await SystemQuestions::Get().AskPermission("sign-in");
    record.Save();
  }
  co_return co_await SignInSilently();
}
