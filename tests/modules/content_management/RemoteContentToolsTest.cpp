#include <doctest/doctest.h>

#include "engine/content/Document.h"
#include "modules/content_management/ContentHost.h"
#include "modules/content_management/RemoteContentTools.h"
#include "modules/data_management/Finish.h"

namespace {

struct Diary : IRemoteContentStateHandler {
  void OnGetSizeDownload(const std::vector<std::string>& labels) override { Write("size", labels); }
  void OnStartDownload(const std::vector<std::string>& labels, int64_t) override { Write("start", labels); }
  void OnFinalDownload(const std::vector<std::string>& labels, int64_t) override { Write("final", labels); }
  void Write(const std::string& event, const std::vector<std::string>& labels) {
    text += event;
    for (auto& label : labels) text += " " + label;
    text += ", ";
  }
  std::string text;
};

struct Downloads {
  ContentHost host;
  TestHome home;
  Diary diary;
  RemoteContentHandlerStateController events{All<IRemoteContentStateHandler>{{&diary}}};
  RemoteCatalogActionsContext catalogs;
  RemoteContentTools tools{catalogs, events};

  Downloads() { host.Connect(); }
};

}  // namespace

TEST_CASE("labels that are asked for together are measured and downloaded together") {
  Downloads game;
  auto& tools = game.tools;
  Finish(tools.DownloadByLabels({"hill", "hill", "beach"}, true));
  CHECK(game.diary.text == "size hill beach, ");
  auto known = tools.GetStatusDownloadingByLabels({"beach"});
  CHECK(known.totalBytes > 0);
  CHECK_FALSE(known.isProcessing);
  CHECK_FALSE(known.isComplete);
  CHECK(tools.GetAggregateStatusDownloading({"hill"}).existReadyToStartDownloading);
  CHECK(tools.GetAllLabelsForDownloading() == std::vector<std::string>{"hill", "beach"});

  auto next = tools.WaitUntilGetSizeOrFinalDownload({});
  Finish(tools.DownloadByLabels({"beach"}, false));
  CHECK(next.Result().first == false);
  CHECK(game.diary.text == "size hill beach, start hill beach, final hill beach, ");
  CHECK(tools.GetStatusDownloadingByLabels({"hill"}).isComplete);
  CHECK(tools.GetAggregateStatusDownloading({"hill"}).progress == 1);
  CHECK(tools.GetAllLabelsForDownloading().empty());
  CHECK(Content::Get().Load<Document>("Hill")->text == "up");

  Finish(tools.DownloadByLabels({"beach"}, false));
  CHECK(game.diary.text.ends_with("start hill beach, final hill beach, "));
}

TEST_CASE("a download that is asked for while its size is measured begins at once") {
  Downloads game;
  auto size = game.tools.DownloadByLabels({"hill"}, true);
  auto sizeToo = game.tools.DownloadByLabels({"hill"}, true);
  CHECK(game.tools.GetStatusDownloadingByLabels({"hill"}).isProcessing);
  SUBCASE("twice") {
    Finish(sizeToo);
    CHECK(game.diary.text == "size hill, ");
  }
  SUBCASE("to be downloaded too") {
    Finish(game.tools.DownloadByLabels({"hill"}, false));
    Finish(size);
    CHECK(game.diary.text == "start hill, final hill, ");
  }
}

TEST_CASE("what failed or was stopped can be downloaded again") {
  Downloads game;
  auto& tools = game.tools;
  Finish(tools.DownloadByLabels({"hill"}, true));
  SUBCASE("the host fails") {
    game.host.backend.Behave("content", {.httpStatus = 500, .times = 1});
    Finish(tools.DownloadByLabels({"hill"}, false));
    CHECK(game.home.Logged("[DownloadByLabel] Exception load:hill"));
    CHECK_FALSE(tools.IsCatalogsUpdated());  // the next try may take the other host
  }
  SUBCASE("it is stopped") {
    game.host.backend.Behave("content", {.delaySeconds = 0.2, .times = 1});
    auto download = tools.DownloadByLabels({"hill"}, false);
    auto cancelled = tools.WaitUntilFinalDownload(Loop::ExitToken());
    tools.StopAllDownloads();
    Finish(download);
    CHECK(cancelled.IsDone());
  }
  CHECK(game.diary.text == "size hill, start hill, final hill, ");
  auto failed = tools.GetAggregateStatusDownloading({"hill"});
  CHECK(failed.existIsErrorDownloading);
  CHECK(failed.existReadyToStartDownloading);
  CHECK_FALSE(failed.existDownloadProcessing);
  Finish(tools.DownloadByLabels({"hill"}, false));
  CHECK(tools.GetStatusDownloadingByLabels({"hill"}).isComplete);
}

TEST_CASE("what doesn't fit on the disk leaves it as it is") {
  Downloads game;
  game.host.PretendSize("hill", int64_t(1) << 60);
  Finish(game.tools.DownloadByLabels({"hill"}, false));
  CHECK_FALSE(game.tools.GetStatusDownloadingByLabels({"hill"}).hasRoom);
  CHECK(game.diary.text == "final hill, ");
}

TEST_CASE("the second host takes over, and a host that comes back later is asked again") {
  Downloads game;
  auto& settings = Settings::Get();
  settings.contentMain = "http://127.0.0.1:9";
  SUBCASE("the second host") {
    settings.contentAdditional += "/";
    auto first = game.tools.CheckForCatalogUpdates();
    CHECK(game.tools.CheckForCatalogUpdates().IsDone());
    Finish(first);
  }
  SUBCASE("both") {
    auto working = std::exchange(settings.contentAdditional, settings.contentMain);
    Finish(game.tools.CheckForCatalogUpdates());
    CHECK_FALSE(game.tools.IsCatalogsUpdated());
    settings.contentAdditional = working;
  }
  Finish(game.tools.DownloadByLabels({"hill"}, false));
  CHECK(game.tools.IsCatalogsUpdated());
  CHECK(game.tools.GetStatusDownloadingByLabels({"hill"}).isComplete);
}

TEST_CASE("the time left follows from the latest speed, halves to the even second") {
  Run run;
  for (auto [left, seconds] : {std::pair(2500, 2), {3500, 4}}) {
    ContentDownloadBatch batch;
    batch.Begin(false, 10);
    batch.Advance(1000, 1000 + left, 11);
    CHECK(batch.TimeLeft == seconds);
  }
}
