#include <doctest/doctest.h>

#include "app/StartupInstaller.h"
#include "data/GiveRows.h"
#include "data/tables/CityStorage.h"
#include "engine/container/Container.h"
#include "modules/content_management/ContentHost.h"
#include "modules/data_management/Finish.h"
#include "modules/data_management/IStoragesStartup.h"
#include "modules/game_content/DownloadWarning.h"
#include "modules/game_content/GameContentManagementDataStorage.h"
#include "modules/game_content/GameRemoteContentTools.h"

namespace {

struct Window : DownloadWarning {
  Task<> ShowAsync(std::vector<std::string> labels, int64_t, bool isNeedLoadingConfirm) override {
    told += fmt::format("show {}{}, ", labels.at(0), isNeedLoadingConfirm ? "?" : "");
    return CompletedTask();
  }
  Task<> WaitForUserConfirmDownload() override {
    told += "confirm, ";
    return CompletedTask();
  }
  void Hide() override { told += "hide, "; }
  std::string told;
};

// Level 4 is on the hill, level 1 needs no download.
struct Levels {
  ContentHost host;
  TestHome home;
  Container container;
  Window window;
  IGameRemoteContentTools* tools;

  Levels() {
    StartupInstaller::InstallBindings(container);
    Finish(container.Get<DataManagement::IStoragesStartup>().InitReadStorages());
    host.Connect();
    Give<CityStorage>(R"([{"id":1,"lvls":[1]},{"id":2,"lvls":[4],"addressableLabels":["hill"]}])");
    tools = &container.Get<IGameRemoteContentTools>();
  }
  void LoadSilently(const std::string& labels) {
    container.Get<DataManagement::IStoragesContainer>().UpdateFromFirebaseRemoteConfig(
        R"({"GameContentManagementData":[{"id":1,"humanReadableKey":"StartAppSilenceDownload","labels":)" +
        labels + "}]}");
    Finish(tools->CheckSilenceContent());
  }
};

}  // namespace

TEST_CASE("as much is downloaded silently as fits into 50 MB") {
  Levels game;
  int64_t most = 52'428'800;
  game.host.PretendSize("hill", most - 100);
  SUBCASE("just") {
    game.host.PretendSize("beach", 100);
    game.LoadSilently(R"(["hill","beach"])");
    CHECK(game.home.Logged("CheckSilenceContent download <hill, beach> labels, 52428800 bytes"));
  }
  SUBCASE("one byte too much") {
    game.host.PretendSize("beach", 101);
    game.LoadSilently(R"(["hill","beach"])");
    CHECK(game.home.Logged("CheckSilenceContent download <hill> labels, 52428700 bytes"));
  }
  SUBCASE("the first is too large") {
    game.host.PretendSize("beach", most + 1);
    game.LoadSilently(R"(["beach","hill"])");
    CHECK(game.home.Logged("CheckSilenceContent skip, no labels for download"));
  }
}

TEST_CASE("a level's content is downloaded after the player's consent, until it is here") {
  Levels game;
  CHECK_FALSE(game.tools->CheckNeedDownloadGroupContent(1));
  CHECK_FALSE(game.tools->CheckNeedDownloadGroupContent(77));
  CHECK(game.tools->CheckNeedDownloadGroupContent(4));
  Finish(game.tools->Init());
  std::string expected;
  SUBCASE("the first try fails") {
    game.host.backend.Behave("content", {.httpStatus = 500, .times = 1});
    expected = "show hill?, confirm, show hill?, confirm, hide, ";
  }
  SUBCASE("it is being downloaded already") {
    game.host.backend.Behave("content", {.delaySeconds = 0.1, .times = 1});
    game.LoadSilently(R"(["hill"])");
    expected = "show hill, hide, ";
  }
  Finish(game.tools->DownloadContentGroups(4, {}));
  CHECK(game.window.told == expected);
  CHECK_FALSE(game.tools->CheckNeedDownloadGroupContent(4));

  game.window.told.clear();
  Finish(game.tools->DownloadContentGroups(4, {}));
  CHECK_FALSE(game.window.told.contains("show"));
}
