#include <fstream>

#include <doctest/doctest.h>

#include "TestBackend.h"
#include "TestHome.h"
#include "engine/base/Base64.h"
#include "engine/device/DeviceFolders.h"
#include "engine/device/Preferences.h"
#include "game/base/ServerTime.h"
#include "server/AuthCommand.h"
#include "server/GetXsollaTokenMessage.h"
#include "server/PingCommand.h"
#include "server/SendLogsCommand.h"
#include "server/SocialController.h"
#include "services/local/OutsideWorld.h"

namespace {

constexpr int kNow = 1700000000;

struct Game {
  TestBackend backend;
  TestHome home;
  Game() { Time::DriveByHand(kNow); }
};

template <class T>
T Finish(const Task<T>& task) {
  REQUIRE(WaitFor([&] { return task.IsOver(); }, 0.1));
  return task.Result();
}

Routine<> Ping() { co_await PingCommand::SendRequest(); }

}  // namespace

TEST_CASE("a command is a signed envelope around its payload") {
  Game game;
  Utility::SetTimeDiffServer(60);
  Finish(SendLogsCommand::SendRequest("", ""));
  auto body = Json::parse(game.backend.Requests().at(0).body);
  body.erase("Sign");
  body["Payload"] = "";
  CHECK(body.dump() == R"({"Path":"send_logs","TimeStamp":1700000060,"Payload":"","Status":0})");
}

TEST_CASE("a ping sets the game's clock; a repeated one tells the device's time anew") {
  Game game;
  game.backend.Behave("ping", {.answer = R"({"diffTime": 120, "state": 1})"});
  Routines routines;
  routines.Start(Ping);
  REQUIRE(WaitFor([&] { return Utility::IsSetTimeDiffServer(); }));
  CHECK(Utility::GetUnixTime() == kNow + 120);
  CHECK(game.home.Logged("Version state 1"));
  CHECK(game.backend.Received("ping")[0]["Payload"].dump() ==
        R"({"clientTime":1700000000,"buildNumber":265})");

  Utility::ResetTimeDiffServer();
  game.backend.Behave("ping", {.httpStatus = 500, .times = 3});
  routines.Start(Ping);
  REQUIRE(WaitFor([&] { return Utility::IsSetTimeDiffServer(); }, 0.1));
  auto pings = game.backend.Received("ping");
  REQUIRE(pings.size() == 5);
  CHECK(pings[4]["Payload"]["clientTime"] >= kNow + 3);  // after pauses of 0.5, 1 and 2 seconds
}

TEST_CASE("an account that has other progress is put before the player") {
  struct Choice : AccountChoice {
    Task<> ShowAccountSelectWindow(const AuthenticateMessageResponse& response) override {
      level = response.level;
      return decision.GetTask();
    }
    int level = 0;
    TaskSource<> decision;
  };
  Game game;
  Choice choice;
  Preferences::Get().SetText("UserServerID", "abc");
  game.backend.Behave("authenticate", {.httpStatus = 500, .times = 1});
  double begin = Time::RealNow();
  Finish(AuthCommand::SendRequest(AuthCommand::KeepLocal));
  CHECK(Time::RealNow() - begin >= 0.5);
  CHECK(choice.level == 0);
  auto sent = game.backend.Received("authenticate");
  REQUIRE(sent.size() == 2);
  CHECK(sent[0] == sent[1]);
  CHECK(sent[0]["Payload"].dump() == R"({"uid":"abc","type":1,"pf_token":""})");

  game.backend.Behave("authenticate", {.answer = R"({"utime": 5, "level": 7})"});
  auto signingIn = AuthCommand::SendRequest(AuthCommand::SignIn);
  REQUIRE(WaitFor([&] { return choice.level == 7; }));
  CHECK_FALSE(signingIn.IsOver());
  choice.decision.TrySetResult();
  CHECK(signingIn.IsDone());

  choice.level = 0;
  game.backend.Behave("authenticate", {.httpStatus = 500});
  auto& social = SocialController::Get();
  signingIn = social.Start(SocialController::FromSettings);
  REQUIRE(WaitFor([&] { return social.Authenticated(); }, 0.1));
  SUBCASE("unless he has signed out meanwhile") { social.SignOut(); }
  SUBCASE("unless he has taken another account meanwhile") { OutsideWorld::Get().account = "another"; }
  game.backend.Behave("authenticate", {.answer = R"({"utime": 5, "level": 7})"});
  REQUIRE(WaitFor([&] { return signingIn.IsOver(); }, 0.1));
  CHECK(choice.level == 0);
}

TEST_CASE("the payment token is not kept in the clear") {
  Game game;
  DeviceFolders::Get().SetHome(game.home.folder);
  CHECK(GetXsollaTokenMessage::KeptToken() == "");
  game.backend.Behave(
      "get_xsolla_token",
      {.answer = R"({"token": "t0ken", "unfinishedPurchase": {"orderId": "12", "shopSlotId": 3}})"});
  auto answer = Finish(GetXsollaTokenMessage::SendRequest("abc"));
  REQUIRE(answer);
  CHECK(answer->unfinishedPurchase.orderId == "12");
  CHECK(GetXsollaTokenMessage::KeptToken() == "t0ken");
  std::ifstream file(game.home.folder / "preferences.json");
  std::string text(std::istreambuf_iterator<char>(file), {});
  CHECK(text.contains("XsollaToken"));
  CHECK_FALSE(text.contains("t0ken"));
}

TEST_CASE("the end of the logs is sent, with what the player says") {
  Game game;
  DeviceFolders::Get().SetHome(game.home.folder);
  Preferences::Get().SetText("UserServerID", "abc");
  auto folder = DeviceFolders::Get().cache;
  std::filesystem::create_directories(folder);
  std::string end = "the end" + std::string(999'993, '.');
  std::ofstream(folder + "/log.txt") << std::string(1'500'000, 'x') << end;

  Finish(SendLogsCommand::SendRequest("", ""));
  CHECK(Finish(SendLogsCommand::SendRequest("ann@example.org", "It burns")));
  auto sent = game.backend.Received("send_logs");
  REQUIRE(sent.size() == 2);
  auto& payload = sent[0]["Payload"];
  CHECK(payload["title"] == "log_idabc_Android_14-11-2023_22h13m20s.txt");
  CHECK(payload["body"] == "uid: abc\nbuildNumber: 265\n");
  CHECK(FromBase64(payload["file"].get<std::string>()) == std::vector<uint8_t>(end.begin(), end.end()));
  CHECK(payload["oldFile"] == "");
  CHECK(sent[1]["Payload"]["body"] == "email: ann@example.org\ntext: It burns\nuid: abc\nbuildNumber: 265\n");
  CHECK(game.home.Logged("LogSaved"));

  game.backend.Behave("send_logs", {.status = 1});
  CHECK_FALSE(Finish(SendLogsCommand::SendRequest("", "")));
}
