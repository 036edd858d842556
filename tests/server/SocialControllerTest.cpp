#include "TestBackend.h"
#include "TestHome.h"
#include "engine/device/Preferences.h"
#include "engine/device/SystemQuestions.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "server/SocialController.h"
#include "services/Services.h"
#include "services/local/OutsideWorld.h"

namespace {

struct Game {
  TestBackend backend;
  TestHome home;
  Game() { Begin(); }
  void Begin() {
    OutsideWorld::Get().account = "account-of-ann";
    PlayerUserStorage::Get().InitItems();
    PlayerHelper::Get().Init();
  }
  void Restart() {
    home.Restart();
    Begin();
  }
  void Start(SocialController::TypeStart type) {
    auto start = SocialController::Get().Start(type);
    REQUIRE(WaitFor([&] { return start.IsOver(); }, 0.1));
  }
  // Whether the player is signed in, was the last time, and has declined.
  std::string Answers() {
    auto& preferences = Preferences::Get();
    return std::to_string(preferences.GetInt("socialDataAuthenticated")) +
           std::to_string(preferences.GetInt("socialDataFirstAuthenticated")) +
           std::to_string(preferences.GetInt("socialDataCanceled"));
  }
};

}  // namespace

TEST_CASE("a first start signs nobody in; who agrees once is signed in again until he signs out") {
  Game game;
  auto social = [] -> SocialController& { return SocialController::Get(); };
  game.Start(SocialController::StartGame);
  CHECK(game.Answers() == "001");
  CHECK(game.home.Logged("SocialController::Start -> Authenticate user canceled"));
  CHECK(!game.home.Logged("SocialController::Authenticate"));
  CHECK(!social().Authenticated());

  Preferences::Get().SetText("UserServerID", "abc");
  game.Start(SocialController::FromSettings);
  CHECK(game.Answers() == "110");
  CHECK(social().SocialId() == "account-of-ann");
  CHECK(PlayerUserStorage::Get().IsSynced());
  CHECK(game.backend.Received("authenticate").back()["Payload"]["pf_token"] == "account-of-ann");
  CHECK(!game.home.Logged("account-of-ann"));

  Preferences::Get().Save();
  game.Restart();
  game.Start(SocialController::StartGame);
  CHECK(social().Authenticated());

  social().SignOut();
  CHECK(!social().Authenticated());
  CHECK(game.Answers() == "011");
  REQUIRE(WaitFor([&] { return game.backend.Received("authenticate").back()["Payload"]["type"] == 3; }, 0.1));
  game.Start(SocialController::StartGame);
  CHECK(!social().Authenticated());
}

TEST_CASE("who declines stays signed out") {
  Game game;
  SystemQuestions::Get().playerAgrees = false;
  game.Start(SocialController::FromSettings);
  CHECK(game.Answers() == "001");
  CHECK(SocialController::Get().SocialId() == "");
}

TEST_CASE("an unanswered sign-in doesn't hold the start") {
  struct Silence : SocialSignIn {
    TaskSource<SignInStatus> answer;
    Task<SignInStatus> SignInSilently() override { return answer.GetTask(); }
    Task<SignInStatus> AskToSignIn() override { return answer.GetTask(); }
    bool IsSignedIn() const override { return answer.IsOver(); }
    std::string UserId() const override { return "0"; }
  };
  Game game;
  auto service = std::make_unique<Silence>();
  auto& answer = service->answer;
  Services::Get().socialSignIn = std::move(service);
  Preferences::Get().SetInt("socialDataFirstAuthenticated", 1);
  const double begin = Time::RealNow();
  game.Start(SocialController::StartGame);
  CHECK(Time::RealNow() - begin < 6);
  CHECK(!SocialController::Get().Authenticated());
  answer.TrySetResult(SignInStatus::Success);
  CHECK(SocialController::Get().Authenticated());
  CHECK(SocialController::Get().SocialId() == "");
}
