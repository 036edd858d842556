#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "app/StartupInstaller.h"
#include "engine/container/Container.h"
#include "game/GiveRows.h"
#include "game/restaurants/CityStorage.h"
#include "modules/content_management/ContentHost.h"
#include "modules/data_management/Finish.h"
#include "modules/data_management/IStoragesStartup.h"
#include "modules/game_content/GameContentManagementDataStorage.h"
#include "modules/game_content/GameRemoteContentTools.h"

namespace {

// Level 4 is on the hill, level 1 needs no download.
struct Levels {
  ContentHost host;
  TestHome home;
  Container container;
  IGameRemoteContentTools* tools;

  Levels() {
    StartupInstaller::InstallBindings(container);
    Finish(container.Get<DataManagement::IStoragesStartup>().InitReadStorages());
    host.Connect();
    Give<CityStorage>(R"([{"id":1,"lvls":[1]},{"id":2,"lvls":[4],"addressableLabels":["hill"]}])");
    tools = &container.Get<IGameRemoteContentTools>();
  }
  void LoadSilently(const std::string& labels) {
    container.Get<DataManagement::IStoragesContainer>().Get<GameContentManagementDataStorage>()->Override(
        Json::parse(R"([{"id":1,"humanReadableKey":"StartAppSilenceDownload","labels":)" + labels + "}]"));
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

TEST_CASE("a level needs a download if its city names labels that are not here") {
  Levels game;
  for (int level : {1, 77}) CHECK_FALSE(game.tools->CheckNeedDownloadGroupContent(level));
  CHECK(game.tools->CheckNeedDownloadGroupContent(4));
  game.LoadSilently(R"(["hill"])");
  CHECK(game.tools->CheckNeedDownloadGroupContent(4));
  Finish(game.tools->CheckNeedAndWaitDownloadGroupContent(4, {}));
  CHECK_FALSE(game.tools->CheckNeedDownloadGroupContent(4));
  Finish(game.tools->DownloadContentGroups(4, {}));  // without a question
}
