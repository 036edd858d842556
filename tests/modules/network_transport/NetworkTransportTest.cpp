#include <doctest/doctest.h>

#include "TestBackend.h"
#include "TestHome.h"
#include "app/StartupInstaller.h"
#include "engine/device/Preferences.h"
#include "engine/objects/Scene.h"
#include "modules/ios_support/IIOSSupportModuleTools.h"
#include "modules/network_transport/HttpNetworkTransport.h"
#include "modules/network_transport/INetworkTransportTools.h"
#include "modules/test/TestRebindActions.h"

using enum NetworkCommandResultState;

namespace {

struct Order {
  std::string dish = "soup";
  FIELDS(dish)
};

// A game at the other end of the line. It asks for the time, since the backend answers that at once.
struct Caller {
  TestBackend backend;
  TestHome home;
  Container& container = Scene::Get().Services();
  std::vector<NetworkCommandResult> results;
  std::function<bool()> answer = [] { return true; };

  Caller() {
    Time::DriveByHand(1700000000.9);
    StartupInstaller::InstallBindings(container);
  }
  void Send(bool needResend = false) {
    auto callback = [this](auto&, const NetworkCommandResult& result) {
      results.push_back(result);
      CHECK(backend.Requests().size() == results.size());  // the next one waits
      return answer();
    };
    container.Get<INetworkTransportTools>().Send("ts", Order(), callback, NetworkCommandDestination::Game,
                                                 needResend);
  }
  bool WaitForResults(size_t count) {
    return WaitFor([&] { return results.size() >= count; });
  }
};

}  // namespace

TEST_CASE("commands leave one after the other, numbered and signed") {
  Caller game;
  for (int i = 0; i < 3; ++i) game.Send();
  REQUIRE(game.WaitForResults(3));
  CHECK(game.results[2].State == Success);

  auto received = game.backend.Received("ts");
  REQUIRE(received.size() == 3);
  for (int i = 0; i < 3; ++i) CHECK(received[i]["Sequence"] == i);
  received[0].erase("Sign");
  CHECK(received[0].dump() ==
        R"({"Sequence":0,"Type":0,"Path":"ts","TimeStamp":1700000000,"Status":0,"Payload":{"dish":"soup"},)"
        R"("PayloadByteArray":null,"OverrideTimeout":0,"Destination":0})");
}

TEST_CASE("what comes back tells how the attempt went") {
  struct Case {
    LocalBackend::Behaviour behaviour;
    NetworkCommandResultState state;
  };
  for (auto& [behaviour, state] : {Case{{.answer = R"({"saveTime": 5})"}, Success},
                                   {{.status = 1}, ErrorOnServer},
                                   {{.httpStatus = 500}, ErrorOnDeserialize}}) {
    Caller game;
    game.backend.Behave("ts", behaviour);
    game.Send();
    game.Send();
    REQUIRE(game.WaitForResults(2));  // each is reported once; a failed one doesn't keep the next
    CHECK(game.results[0].State == state);
    CHECK(game.results[0].Code == behaviour.httpStatus);
    if (state == Success) CHECK(game.results[0].Payload == R"({"saveTime":5})");
    CHECK(game.home.Logged("resendCount:0") == (state != Success));
    CHECK_FALSE(game.home.Logged("resendCount:1"));
  }
}

TEST_CASE("a command that must arrive is sent again after growing pauses, unchanged") {
  Caller game;
  game.backend.Behave("ts", {.httpStatus = 500});
  game.Send(true);
  size_t attempts = 1;
  for (double pause : {5, 10, 15, 20, 25, 30, 30}) {
    CAPTURE(pause);
    REQUIRE(game.WaitForResults(attempts));
    Pass(pause - 0.1);
    CHECK(game.backend.Requests().size() == attempts);
    Loop::Frame(0.2);
    ++attempts;
  }
  REQUIRE(game.WaitForResults(attempts));
  auto received = game.backend.Received("ts");
  for (auto& request : received) CHECK(request == received[0]);

  game.backend.Behave("ts", {});
  game.Send();
  Pass(30);
  REQUIRE(game.WaitForResults(attempts + 2));
  CHECK(game.results.back().State == Success);
}

TEST_CASE("a caller can refuse a result, and one that fails over it doesn't stop the others") {
  Caller game;
  int answers = 0;
  game.answer = [&] {
    if (++answers == 2) throw std::runtime_error("the cook dropped it");
    return answers != 1;
  };
  game.Send();
  REQUIRE(game.WaitForResults(1));
  Pass(5);
  game.Send();
  REQUIRE(game.WaitForResults(3));
  CHECK(game.home.Logged("the cook dropped it"));
  CHECK(game.backend.Received("ts").back()["Sequence"] == 1);
}

TEST_CASE("a transport is started and stopped once, and what was on its way fails") {
  Caller game;
  HttpNetworkTransport transport;
  CHECK_FALSE(transport.Start());
  auto sending = transport.Send({.Path = "ts"});
  CHECK(transport.Stop());
  CHECK_FALSE(transport.Stop());
  REQUIRE(sending.IsDone());
  CHECK(sending.Result().State == ErrorOnSend);
  CHECK(transport.Send({.Path = "ts"}).Result().State == ErrorOnSend);
}

namespace {

// Answers at once, without a backend; refuses what is not signed.
struct EchoTransport : INetworkTransport {
  NetworkTransportStates State() const override { return NetworkTransportStates::Started; }
  bool Start() override { return false; }
  bool Stop() override { return false; }
  Task<NetworkCommandResult> Send(NetworkCommand command) override {
    bool isSigned = command.Sign.size() == 32;
    co_return {.Payload = command.Payload, .State = isSigned ? Success : ErrorOnServer};
  }
};

}  // namespace

TEST_CASE("a test can put another transport below the queue") {
  TestHome home;
  TestRebindActions::Add([](Container& given) { given.Rebind<INetworkTransport, EchoTransport>(); });
  auto& container = Scene::Get().Services();
  StartupInstaller::InstallBindings(container);
  std::vector<NetworkCommandResult> results;
  auto callback = [&](auto&, const NetworkCommandResult& result) {
    results.push_back(result);
    return true;
  };
  container.Get<INetworkTransportTools>().Send("ts", Order(), callback);
  REQUIRE(results.size() == 1);
  CHECK(results[0].State == Success);
  CHECK(results[0].Payload == R"({"dish":"soup"})");
}

TEST_CASE("an account is wiped when the backend has confirmed it") {
  Caller game;
  auto& tools = game.container.Get<IIOSSupportModuleTools>();
  CHECK(tools.ProcessShowAppTrackingWindow().IsDone());
  CHECK(tools.WipeAccount().IsDone());  // nobody to wipe
  CHECK(game.backend.Requests().empty());

  Preferences::Get().SetText("UserServerID", "abc");
  game.backend.Behave("wipe_account", {.status = 1, .times = 1});
  auto wiping = tools.WipeAccount();
  REQUIRE(WaitFor([&] { return game.home.Logged("ErrorOnServer"); }));
  CHECK_FALSE(wiping.IsOver());
  Pass(5);
  CHECK(WaitFor([&] { return wiping.IsDone(); }));
  CHECK(game.backend.Received("wipe_account")[0]["Payload"].dump() == R"({"uid":"abc"})");
}
