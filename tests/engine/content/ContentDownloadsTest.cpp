#include <filesystem>
#include <thread>

#include <doctest/doctest.h>
#include <httplib.h>

#include "engine/base/Files.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/content/ContentDownloads.h"
#include "engine/content/Document.h"
#include "engine/device/DeviceFolders.h"
#include "engine/tasks/Loop.h"
#include "packing/BundleWriter.h"

namespace {

// A host that offers a bundle with the label "far" and one with the label "wide".
struct ContentHost {
  std::string home = std::filesystem::temp_directory_path() / ("downloads" + std::to_string(getpid()));
  std::string far = std::string(200'000, '.') + "far", wide = "wide";
  httplib::Server server;
  std::string address;
  std::thread thread;

  ContentHost() {
    Publish();
    PackedFile near{.name = "near.txt", .bytes = "near", .addresses = {"Near", "Far"}, .bundle = "near"};
    WriteBundles(home + "/game", {&near}, "https://CDN_PATH");
    server.set_mount_point("/", home + "/host");
    address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
    thread = std::thread([this] { server.listen_after_bind(); });
  }
  ~ContentHost() {
    server.stop();
    thread.join();
    std::filesystem::remove_all(home);
  }
  void Publish() {
    PackedFile first{.name = "far.txt", .bytes = far, .addresses = {"Far"}, .bundle = "far", .label = "far"};
    PackedFile second{
        .name = "wide.txt", .bytes = wide, .addresses = {"Wide"}, .bundle = "wide", .label = "wide"};
    WriteBundles(home + "/host", {&first, &second});
  }
  std::string FileOf(const std::string& label) const {
    return home + "/host/" +
           Catalogue::Parse(*ReadFile(home + "/host/catalogue.json"))->bundles.at(label).file;
  }
};

struct Player {
  Run run;
  Content* content;
  ContentDownloads& downloads = ContentDownloads::Get();

  explicit Player(const ContentHost& host) {
    DeviceFolders::Get().SetHome(host.home + "/player");
    content = &Content::Get();
    content->Open(host.home + "/game");
    downloads.resolveAddress = [host = host.address](std::string url) {
      return url.replace(url.find("CDN_PATH"), 8, host);
    };
  }
  template <class T>
  const Task<T>& Finish(const Task<T>& task) {
    while (!task.IsOver()) {
      Loop::Frame(0.001);
      std::this_thread::yield();
    }
    return task;
  }
  void Update() {
    Finish(downloads.UpdateCatalogues(Finish(downloads.FindNewCatalogues()).Result())).Result();
  }
};

}  // namespace

TEST_CASE("labels are downloaded with their size and progress, and stay for the next start") {
  ContentHost host;
  {
    Player player(host);
    CHECK_THROWS(player.downloads.MissingBytes({"far"}));
    player.Update();
    CHECK(player.Finish(player.downloads.FindNewCatalogues()).Result().empty());
    CHECK(!player.content->Load<Document>("Wide"));
    // What came with the game serves until then.
    CHECK(player.content->Load<Document>("Far")->text == "near");

    int64_t size = player.downloads.MissingBytes({"far", "wide"}), reported = 0, total = 0;
    CHECK(size > player.downloads.MissingBytes({"far"}));
    auto onProgress = [&](int64_t bytes, int64_t all) { reported = bytes, total = all; };
    player.Finish(player.downloads.Download({"far", "wide"}, onProgress)).Result();
    CHECK(reported == size);
    CHECK(total == size);
    CHECK(player.downloads.MissingBytes({"far", "wide"}) == 0);
    CHECK(player.content->Load<Document>("Far")->text == host.far);
  }
  Player later(host);
  CHECK(later.content->Load<Document>("Wide")->text == "wide");
}

TEST_CASE("a new version on the host replaces the bundles that changed") {
  ContentHost host;
  Player player(host);
  player.Update();
  player.Finish(player.downloads.Download({"far", "wide"})).Result();
  for (auto* next : {"not so wide", "wider"}) {
    host.wide = next;
    host.Publish();
    player.Update();
  }
  CHECK(player.downloads.MissingBytes({"far"}) == 0);
  CHECK(player.downloads.MissingBytes({"wide"}) > 0);
  CHECK(player.content->Load<Document>("Wide")->text == "wide");  // the player may be in the middle of it
  player.Finish(player.downloads.Download({"wide"})).Result();
  CHECK(player.content->Load<Document>("Wide")->text == "wider");
}

TEST_CASE("damaged and missing bundles are refused, and the next try gets them whole") {
  ContentHost host;
  Player player(host);
  player.Update();
  auto file = host.FileOf("wide"), bytes = *ReadFile(file);
  WriteFile(file, "something else");
  CHECK_THROWS_WITH_AS(player.Finish(player.downloads.Download({"wide"})).Result(),
                       doctest::Contains("it is damaged"), std::runtime_error);
  std::filesystem::remove(file);
  CHECK_THROWS(player.Finish(player.downloads.Download({"wide"})).Result());
  CHECK(player.downloads.MissingBytes({"wide"}) > 0);
  WriteFile(file, bytes);
  player.Finish(player.downloads.Download({"wide"})).Result();
  CHECK(player.content->Load<Document>("Wide")->text == "wide");
}

TEST_CASE("a bundle of which a power cut has left only a part is downloaded anew") {
  ContentHost host;
  std::string file;
  {
    Player player(host);
    player.Update();
    player.Finish(player.downloads.Download({"far"})).Result();
    file = player.content->DownloadFolder() + "/" + player.content->Downloads().bundles.at("far").file;
  }
  std::filesystem::resize_file(file, 100);
  Player player(host);
  CHECK(player.downloads.MissingBytes({"far"}) > 0);
  CHECK(player.content->Load<Document>("Far")->text == "near");  // what came with the game serves until then
  player.Finish(player.downloads.Download({"far"})).Result();
  CHECK(player.content->Load<Document>("Far")->text == host.far);
}

TEST_CASE("a cancelled download ends at once and can be begun again") {
  ContentHost host;
  Player player(host);
  player.Update();
  CancellationSource cancel;
  auto first = player.downloads.Download({"far"}, {}, cancel.Token());
  auto second = player.downloads.Download({"far"});
  cancel.Cancel();
  CHECK_THROWS_AS(player.Finish(first).Result(), OperationCancelled);
  player.Finish(second).Result();
  CHECK(player.content->Load<Document>("Far")->text == host.far);
}

TEST_CASE("the application may change each request") {
  ContentHost host;
  Player player(host);
  std::vector<std::string> asked;
  player.downloads.beforeRequest = [&](std::string& url) { asked.push_back(url += "?now"); };
  player.Update();
  CHECK(asked == std::vector{host.address + "/catalogue.hash?now", host.address + "/catalogue.json?now"});
}

TEST_CASE("a catalogue can't lead out of the cache") {
  Run run;
  for (auto file : {"../../x.zip", "/tmp/x.zip", "catalogue.json", ".."}) {
    Catalogue catalogue;
    catalogue.bundles["far"].file = file;
    CHECK_FALSE(Catalogue::Parse(catalogue.Write()));
  }
}
