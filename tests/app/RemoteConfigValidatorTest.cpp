#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "HeardAnalytics.h"
#include "TestBackend.h"
#include "TestHome.h"
#include "app/RemoteConfigValidator.h"
#include "app/StartupInstaller.h"
#include "engine/objects/Scene.h"
#include "game/ValidatorUserStorage.h"
#include "game/base/SettingsStorage.h"
#include "game/player/StatHelper.h"
#include "modules/data_management/IStoragesStartup.h"

namespace {

// A document that sets the interval between saves.
std::string Interval(int seconds, int value = 0, std::vector<int> versions = {}) {
  Json row{{"id", 0}, {"SaveSendInterval", seconds}};
  return Json{{"value", value}, {"versions", versions}, {"settingsStorage", {row}}}.dump();
}

// Starts the game with these values and answers the interval that holds then.
int Start(TestHome& home, std::map<std::string, std::string> values) {
  home.Restart();
  StartupInstaller::InstallBindings(Scene::Get().Services());
  SettingsStorage::Get().InitItems();
  ValidatorUserStorage::Get().InitItems();
  auto modules = Scene::Get().Services().Get<DataManagement::IStoragesStartup>().InitReadStorages();
  REQUIRE(WaitFor([&] { return modules.IsDone(); }));
  RemoteConfigValidator::ValidateRemoteConfigData(values);
  return SettingsStorage::Get().GetSaveSendInterval();
}

}  // namespace

TEST_CASE("a remote document changes tables if it is active and for this build") {
  TestHome home;
  const std::string one = R"({"items": ["saves"]})";
  int usual = Start(home, {});
  CHECK(Start(home, {{"saves", Interval(7)}}) == usual);
  CHECK(Start(home, {{"ActiveKeys", one}}) == usual);
  CHECK(Start(home, {{"ActiveKeys", one}, {"saves", Interval(7)}}) == 7);
  CHECK(Start(home, {{"ActiveKeys", one}, {"saves", Interval(8, 0, {264, 265})}}) == 8);
  CHECK(ValidatorUserStorage::Get().All().Count() == 1);
  CHECK(Start(home, {{"ActiveKeys", one}, {"saves", Interval(9, 0, {264})}}) == usual);
  CHECK(ValidatorUserStorage::Get().All().Count() == 0);
}

TEST_CASE("a player stays in the trial that he was given first") {
  TestHome home;
  auto start = [&](const std::string& document) {
    return Start(home, {{"ActiveKeys", R"({"items": ["other", "saves"]})"},
                        {"saves", document},
                        {"other", R"({"value": 0})"}});
  };
  CHECK(start(Interval(7, 1)) == 7);
  CHECK(start(Interval(8, 2)) == 7);
  CHECK(start(Interval(9, 1)) == 9);  // the same trial, improved

  std::string heard;
  Services::Get().analytics = std::make_unique<HeardAnalytics>(heard);
  RemoteConfigValidator::ValidateRemoteConfigData(
      {{"ActiveKeys", R"({"items": ["saves"]})"}, {"saves", Interval(9, 1)}});
  StatHelper::SendSimpleEvent("after");
  CHECK(heard == "after UserId='' AdTicketCount=0 ABTestValue='saves 1,'\n");
}

TEST_CASE("while a remote document is mistyped, the last ones hold") {
  TestHome home;
  const std::string both = R"({"items": ["other", "saves"]})";
  REQUIRE(Start(home, {{"ActiveKeys", both}, {"other", "{}"}, {"saves", Interval(7)}}) == 7);
  for (std::string mistyped : {R"({"value": )", R"({"file": "missing"})"}) {
    CAPTURE(mistyped);
    CHECK_THROWS(Start(home, {{"ActiveKeys", both}, {"other", mistyped}, {"saves", Interval(7)}}));
    CHECK(SettingsStorage::Get().GetSaveSendInterval() == 7);
  }
  for (std::string pass : {R"({"id": "four"})", R"({"id": 1, "levels": []})"}) {
    CAPTURE(pass);
    auto mistyped = Interval(8);
    mistyped.insert(1, "\"BattlePass\": [" + pass + "], ");
    CHECK_THROWS(Start(home, {{"ActiveKeys", both}, {"other", "{}"}, {"saves", mistyped}}));
    CHECK(SettingsStorage::Get().GetSaveSendInterval() == 7);
  }
  auto cheaper = Interval(8);
  cheaper.insert(1, R"("BattlePass": [{"id": 99, "bpPrice": 5}], )");  // a pass of the next build
  CHECK(Start(home, {{"ActiveKeys", both}, {"other", "{}"}, {"saves", cheaper}}) == 8);
}

TEST_CASE("a remote document can't name files outside of its folder") {
  TestHome home;
  for (std::string file : {"../Data/Tables/Settings", "/etc/passwd", "a/../../Data/Tables/Settings"}) {
    CAPTURE(file);
    std::map<std::string, std::string> values{{"ActiveKeys", R"({"items": ["saves"]})"},
                                              {"saves", Json{{"file", file}}.dump()}};
    CHECK_THROWS_WITH(Start(home, values), doctest::Contains("ABTests"));
  }
}
