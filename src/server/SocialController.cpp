#include "server/SocialController.h"

#include "engine/base/Log.h"
#include "engine/device/Preferences.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/UserServerId.h"
#include "server/AuthCommand.h"
#include "services/SocialSignIn.h"

namespace {

constexpr const char* kAuthenticated = "socialDataAuthenticated";
constexpr const char* kCanceled = "socialDataCanceled";
constexpr const char* kFirstAuthenticated = "socialDataFirstAuthenticated";  // the last answer
constexpr double kLongestStart = 5;                                          // seconds

}  // namespace

Task<> SocialController::Start(TypeStart typeStart) {
  auto& preferences = Preferences::Get();
  if (preferences.GetInt(kFirstAuthenticated) < 1) preferences.SetInt(kCanceled, 1);
  if (typeStart == StartGame && preferences.GetInt(kCanceled) > 0) {
    Log::Info("SocialController::Start -> Authenticate user canceled");
    co_return;
  }
  auto authenticating = Authenticate(typeStart);
  if (typeStart == FromSettings) co_return co_await authenticating;
  co_await UntilOver(authenticating, kLongestStart);
}

Task<> SocialController::Authenticate(TypeStart typeStart) {
  Log::Info("SocialController::Authenticate");
  auto& signIn = SocialSignIn::Get();
  const auto status = co_await (typeStart == FromSettings ? signIn.AskToSignIn() : signIn.SignInSilently());
  isAuthenticated = status == SignInStatus::Success;
  auto& preferences = Preferences::Get();
  preferences.SetInt(kAuthenticated, isAuthenticated);
  preferences.SetInt(kFirstAuthenticated, isAuthenticated);
  preferences.SetInt(kCanceled, !isAuthenticated);
  Log::Info("SocialController::OnAuthenticated -> result: {}, msg: {}", isAuthenticated ? "True" : "False",
            NameOf(status));
  if (!isAuthenticated) co_return;
  if (!UserServerId().empty()) co_await AuthCommand::SendRequest(AuthCommand::SignIn);
  RestoreIsSyncedState().Forget();
}

// Also at a later start, if the game was killed before the backend knew of the first sign-in.
Task<> SocialController::RestoreIsSyncedState() {
  co_await Until([] { return PlayerHelper::Get().IsInited(); });
  auto& player = PlayerUserStorage::Get();
  bool isLeaving = Application::Get().IsQuitting();  // for his account's game: this one has no account then
  if (!Authenticated() || player.IsSynced() || isLeaving) co_return;
  DBHelper::AllOrNothing([&] {
    player.Sync();
    PlayerHelper::Get().AddMoney(CurrencyType::Hard, kGems, "google_login");
  });
}

void SocialController::SignOut() {
  isAuthenticated = false;
  auto& preferences = Preferences::Get();
  preferences.SetInt(kAuthenticated, 0);
  preferences.SetInt(kCanceled, 1);
  AuthCommand::SendRequest(AuthCommand::SignOut).Forget();
  Log::Info("SocialController::SignOut -> Authenticate sign out");
}

bool SocialController::Authenticated() const { return isAuthenticated && SocialSignIn::Get().IsSignedIn(); }

std::string SocialController::SocialId() const {
  const std::string id = Authenticated() ? SocialSignIn::Get().UserId() : "";
  return id == "0" ? "" : id;
}
