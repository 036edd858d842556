#include "server/AuthCommand.h"

#include "game/player/UserServerId.h"
#include "server/ClientServerMessage.h"
#include "server/SocialController.h"
#include "services/SocialSignIn.h"

namespace {

struct AuthenticateMessageRequest {
  std::string uid = UserServerId();
  int type = 0;
  std::string pf_token = SocialSignIn::Get().UserId();
  FIELDS(uid, type, pf_token)
};

}  // namespace

Task<> AuthCommand::SendRequest(Type type) {
  const AuthenticateMessageRequest request{.type = type};
  ClientServerMessage message("authenticate", request);
  // The player waits only for the account's game. Otherwise he plays on meanwhile, perhaps for hours.
  constexpr double kLongestPause = 60;  // seconds
  for (auto pauses = type == TakeAccount ? ResendPauses() : ResendPauses(kLongestPause);;
       co_await pauses.Next()) {
    auto response = co_await message.Send<AuthenticateMessageResponse>();
    if (!response) continue;
    // The answer may come late, when he has signed out or taken another account.
    const bool isStillSignedIn = request.pf_token == SocialController::Get().SocialId();
    if (response->utime > 0 && isStillSignedIn) {
      co_await AccountChoice::Get().ShowAccountSelectWindow(*response);
    }
    co_return;
  }
}
