#include <algorithm>
#include <filesystem>
#include <fstream>

#include <doctest/doctest.h>
#include <httplib.h>
#include <nlohmann/json.hpp>

#include "FullDisk.h"
#include "TestHome.h"
#include "backend/LocalBackend.h"
#include "engine/net/HttpClient.h"
#include "services/SignCommand.h"
#include "storage/sqlite/Sqlite.h"

namespace {

struct Reply {
  int httpStatus = 0, status = -1;
  Json payload = {};
};

HttpResponse Post(LocalBackend& backend, const std::string& command, const std::string& envelope) {
  return HttpClient::SendAndWait({.url = HostUrl(backend.Address(), command),
                                  .method = HttpRequest::Post,
                                  .body = envelope,
                                  .headers = {"Content-Type: application/json"}});
}

Reply Send(LocalBackend& backend, const std::string& command, const Json& payload, const std::string& salt) {
  Json envelope = {{"Path", command},
                   {"TimeStamp", 1700000000},
                   {"Sign", SignCommand(command, 1700000000, salt)},
                   {"Payload", payload.dump()},
                   {"Status", 0}};
  auto response = Post(backend, command, envelope.dump());
  if (!response.IsSuccess()) return {response.status};
  auto answer = Json::parse(response.body);
  CHECK(answer["Path"] == command);
  return {response.status, answer["Status"], Json::parse(answer["Payload"].get<std::string>())};
}

Json Ask(LocalBackend& backend, const std::string& command, const Json& payload) {
  auto reply = Send(backend, command, payload, Settings().signSalt);
  CHECK(reply.status == 0);
  return reply.payload;
}

}  // namespace

TEST_CASE("a command is signed with its path, the salt and its time") {
  CHECK(SignCommand("ping", 1700000000, "0123456789") == "8ab74394f90df2721c46751f2394c474");
  LocalBackend backend;
  CHECK(Send(backend, "ts", Json::object(), "wrong salt").httpStatus == 403);
  CHECK(Send(backend, "dance", Json::object(), Settings().signSalt).httpStatus == 404);
}

TEST_CASE("the backend returns a save only to a game whose own is older") {
  LocalBackend backend;
  std::string id = Ask(backend, "get_save", {{"udid", "phone"}, {"saveTime", 0}, {"uid", ""}})["uid"];
  int time = Ask(backend, "ts", Json::object())["saveTime"];
  Ask(backend, "save", {{"udid", "phone"}, {"save", "{}"}, {"uid", id}, {"saveTime", time}});

  struct Case {
    const char *device, *id;
    int saveTime;
    const char* save;
  };
  for (auto& [device, uid, saveTime, save] : {Case{"phone", id.c_str(), time, ""},
                                              {"phone", id.c_str(), time - 1, "{}"},
                                              {"phone", "", 0, "{}"},  // installed anew
                                              {"tablet", "", 0, ""}}) {
    CAPTURE(device);
    CAPTURE(saveTime);
    CHECK(Ask(backend, "get_save", {{"udid", device}, {"saveTime", saveTime}, {"uid", uid}})["save"] == save);
  }

  Ask(backend, "wipe_account", {{"uid", id}});
  CHECK(Ask(backend, "get_save", {{"udid", "phone"}, {"saveTime", 0}, {"uid", id}})["save"] == "");
}

TEST_CASE("many players are answered at once, though each keeps his connection") {
  LocalBackend backend;
  std::deque<httplib::Client> players;
  for (int i = 0; i < 40; ++i) {
    auto& player = players.emplace_back(backend.Address());
    player.set_keep_alive(true);
    player.set_read_timeout(3);
    REQUIRE(player.Get("/test"));
  }
}

TEST_CASE("a save that was long on its way doesn't replace a newer one") {
  LocalBackend backend;
  Json phone = {{"udid", "phone"}, {"saveTime", 0}, {"uid", ""}};
  std::string id = Ask(backend, "get_save", phone)["uid"];
  for (auto& [save, time] : {std::pair("first", 500), {"newest", 560}, {"late", 530}}) {
    Ask(backend, "save", {{"udid", "phone"}, {"save", save}, {"uid", id}, {"saveTime", time}});
  }
  CHECK(Ask(backend, "get_save", phone)["save"] == "newest");
}

TEST_CASE("a save's time that can't be true doesn't hide the saves that follow") {
  constexpr int kNever = 2147483647;
  LocalBackend backend;
  std::string id = Ask(backend, "get_save", {{"udid", "phone"}, {"saveTime", 0}, {"uid", ""}})["uid"];
  auto save = [&](int time) -> int {
    return Ask(backend, "save",
               {{"udid", "phone"}, {"save", "{}"}, {"uid", id}, {"saveTime", time}})["saveTime"];
  };
  auto isNewerThan = [&](int time) {
    return Ask(backend, "get_save", {{"udid", "phone"}, {"saveTime", time}, {"uid", id}})["save"] == "{}";
  };
  int now = Ask(backend, "ts", Json::object())["saveTime"];
  CHECK(save(kNever) < now + 60);
  CHECK(isNewerThan(now - 60));
  CHECK(isNewerThan(kNever));
  CHECK_FALSE(isNewerThan(now + 60));
}

TEST_CASE("each device learns of the other's save, whatever the clock says") {
  LocalBackend backend;
  std::string id = Ask(backend, "get_save", {{"udid", "phone"}, {"saveTime", 0}, {"uid", ""}})["uid"];
  auto save = [&](const char* device, int known = 0) -> int {
    int time = std::max<int>(known, Ask(backend, "ts", Json::object())["saveTime"]);
    return Ask(backend, "save",
               {{"udid", device}, {"save", device}, {"uid", id}, {"saveTime", time}})["saveTime"];
  };
  auto newerThan = [&](int time) {
    return Ask(backend, "get_save", {{"udid", ""}, {"saveTime", time}, {"uid", id}})["save"];
  };
  backend.SetTime(1700007200);
  int phone = save("phone"), tablet = save("tablet");
  CHECK(newerThan(phone) == "tablet");
  CHECK(newerThan(tablet) == "");
  backend.SetTime(1700000000);
  phone = save("phone");
  CHECK(newerThan(tablet) == "phone");
  CHECK(save("phone", phone) == phone);  // it knows its own save, though the answer may get lost
  Ask(backend, "save", {{"udid", "phone"}, {"save", "late"}, {"uid", id}, {"saveTime", 1700000000 - 60}});
  CHECK(newerThan(0) == "phone");

  std::string ann = Ask(backend, "get_save", {{"udid", "new phone"}, {"saveTime", 0}, {"uid", ""}})["uid"];
  Ask(backend, "authenticate", {{"uid", id}, {"type", 0}, {"pf_token", "ann"}});
  Ask(backend, "authenticate", {{"uid", ann}, {"type", 2}, {"pf_token", "ann"}});  // takes the account's game
  save("new phone");
  CHECK(newerThan(phone) == "new phone");

  CHECK(Ask(backend, "ts", Json::object())["saveTime"] == 1700000000);  // other players go by the clock
}

TEST_CASE("an account's progress is offered on another device, which may take it") {
  enum { SignIn, KeepDevice, TakeAccount };
  LocalBackend backend;
  auto newPlayer = [&](const char* device) -> std::string {
    return Ask(backend, "get_save", {{"udid", device}, {"saveTime", 0}, {"uid", ""}})["uid"];
  };
  auto authenticate = [&](const std::string& id, int type) {
    return Ask(backend, "authenticate", {{"uid", id}, {"type", type}, {"pf_token", "ann"}});
  };
  std::string phone = newPlayer("phone"), tablet = newPlayer("tablet");
  CHECK(authenticate(phone, SignIn)["utime"] == 0);
  std::string save = R"({"playerUserStorage":{"baseUserData":[{"cityID":2,"level":7}]}})";
  Ask(backend, "save", {{"udid", "phone"}, {"save", save}, {"uid", phone}, {"saveTime", 500}});

  auto offer = authenticate(tablet, SignIn);
  CHECK(offer == Json{{"uid", phone}, {"utime", 500}, {"city", 2}, {"level", 7}});

  CHECK(authenticate(tablet, TakeAccount)["utime"] == 0);
  Json fromAnew = {{"udid", "tablet"}, {"saveTime", 0}, {"uid", ""}, {"pf_token", "ann"}};
  CHECK(Ask(backend, "get_save", fromAnew)["save"] == save);

  authenticate(tablet, KeepDevice);
  CHECK(Ask(backend, "get_save", fromAnew)["uid"] == tablet);
}

TEST_CASE("people who share a tablet keep their own games") {
  enum { SignIn, KeepDevice, TakeAccount };
  LocalBackend backend;
  auto start = [&](const char* device, const std::string& id, const char* account) -> std::string {
    return Ask(backend, "get_save",
               {{"udid", device}, {"saveTime", 0}, {"uid", id}, {"pf_token", account}})["uid"];
  };
  auto authenticate = [&](const std::string& id, int type, const char* account) {
    Ask(backend, "authenticate", {{"uid", id}, {"type", type}, {"pf_token", account}});
  };
  std::string ann = start("tablet", "", "ann"), bob = start("phone", "", "bob");
  Ask(backend, "save", {{"udid", "phone"}, {"save", "{}"}, {"uid", bob}, {"saveTime", 500}});
  Ask(backend, "save", {{"udid", "tablet"}, {"save", "{}"}, {"uid", ann}, {"saveTime", 600}});

  authenticate(ann, SignIn, "carl");
  CHECK(start("new phone", "", "ann") == ann);

  for (int i = 0; i < 2; ++i) authenticate(ann, TakeAccount, "bob");  // the first answer may get lost
  CHECK(start("tablet", "", "") == bob);  // though the account's service can't be reached
  authenticate(bob, TakeAccount, "ann");
  CHECK(start("tablet", "", "") == ann);

  Ask(backend, "wipe_account", {{"uid", bob}});
  Ask(backend, "save", {{"udid", "phone"}, {"save", "{}"}, {"uid", bob}, {"saveTime", 700}});  // sent before
  CHECK(Ask(backend, "get_save", {{"udid", "phone"}, {"saveTime", 0}, {"uid", ""}})["save"] == "");
  CHECK(start("tablet", bob, "bob") != ann);
  std::string newBob = start("tablet", bob, "bob");  // the first answer got lost
  CHECK(start("new phone", "", "bob") == newBob);
}

TEST_CASE("an account from when each player had but one still leads to its game on a new phone") {
  TestHome home;
  const auto file = home.folder / "backend.sqlite";
  SqliteConnection before(file);
  before.Execute(
      "CREATE TABLE players(id TEXT PRIMARY KEY, device TEXT, account TEXT, save TEXT, saveTime INTEGER)");
  before.Execute(
      "INSERT INTO players VALUES('7', 'phone', 'ann', '{}', 500), ('8', 'tablet', '', '{}', 600)");
  for (int start = 0; start < 2; ++start) {
    LocalBackend backend({.databaseFile = file});
    Json newPhone = {{"udid", "new phone"}, {"saveTime", 0}, {"uid", ""}, {"pf_token", "ann"}};
    CHECK(Ask(backend, "get_save", newPhone) == Json{{"save", "{}"}, {"uid", "7"}, {"country", ""}});
  }
}

TEST_CASE("the backend confirms no save that it can't store") {
  TestHome home;
  LocalBackend backend({.databaseFile = home.folder / "backend.sqlite"});
  Json save = {{"uid", ""}, {"udid", "phone"}, {"save", "{}"}, {"saveTime", 5}};
  auto send = [&](const char* command) {
    return Send(backend, command, save, Settings().signSalt).httpStatus;
  };
  {
    FullDisk disk;
    CHECK(send("get_save") == 500);
  }
  save["uid"] = Ask(backend, "get_save", save)["uid"];
  {
    FullDisk disk;
    CHECK(send("save") == 500);
  }
  CHECK(send("save") == 200);
}

TEST_CASE("a damaged database is set aside, and the players are stored in a new one") {
  TestHome home;
  auto file = home.folder / "backend.sqlite";
  std::ofstream(file) << std::string(5000, '?');
  LocalBackend backend({.databaseFile = file});
  Json phone = {{"uid", ""}, {"udid", "phone"}, {"saveTime", 0}};
  CHECK(Ask(backend, "get_save", phone)["uid"] == Ask(backend, "get_save", phone)["uid"]);
}

TEST_CASE("a command or a save that is nested without end doesn't end the backend") {
  LocalBackend backend;
  const std::string nested = std::string(500'000, '[') + std::string(500'000, ']');
  auto envelope = R"({"Path": )" + nested + R"(, "TimeStamp": 5, "Payload": "{}", "Sign": ")" +
                  SignCommand("ts", 5, Settings().signSalt) + "\"}";
  CHECK(Post(backend, "ts", envelope).status == 400);

  Json phone = {{"udid", "phone"}, {"saveTime", 500}, {"uid", ""}, {"pf_token", "ann"}};
  phone["uid"] = Ask(backend, "get_save", phone)["uid"];
  phone["save"] = R"({"playerUserStorage": {"baseUserData": [)" + nested + "]}}";
  Ask(backend, "save", phone);
  CHECK(Ask(backend, "authenticate", {{"uid", ""}, {"type", 0}, {"pf_token", "ann"}})["utime"] == 500);
}

TEST_CASE("the backend can be told to fail, to refuse and to answer otherwise") {
  LocalBackend backend;
  Json ping = {{"clientTime", 0}, {"buildNumber", 1}};
  auto send = [&] { return Send(backend, "ping", ping, Settings().signSalt); };

  backend.Behave("ping", {.httpStatus = 500, .times = 1});
  CHECK(send().httpStatus == 500);
  CHECK(send().status == 0);

  auto control = HttpClient::SendAndWait({.url = HostUrl(backend.Address(), "control/ping"),
                                          .method = HttpRequest::Post,
                                          .body = R"({"answer": {"state": 2}})"});
  CHECK(control.IsSuccess());
  CHECK(send().payload["state"] == 2);
  CHECK(send().payload["diffTime"] > 1700000000);  // what is not replaced stays

  backend.Behave("ping", {.status = 1});
  CHECK(send().status == 1);
  CHECK(backend.Requests().size() == 5);
}

TEST_CASE("the backend is a content host too") {
  auto folder = std::filesystem::temp_directory_path() / ("content-host-" + std::to_string(getpid()));
  std::filesystem::create_directory(folder);
  std::ofstream(folder / "bundle.zip") << "packed";
  {
    LocalBackend host({.contentFolder = folder});
    auto head = [&] {
      return HttpClient::SendAndWait({.url = HostUrl(host.Address(), "test"), .method = HttpRequest::Head});
    };
    CHECK(head().IsSuccess());
    CHECK(HttpClient::SendAndWait({.url = HostUrl(host.Address(), "bundle.zip")}).body == "packed");
    host.Behave("content", {.httpStatus = 503});
    CHECK(head().status == 503);
  }
  std::filesystem::remove_all(folder);
}
