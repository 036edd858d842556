#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/content/BundleReader.h"
#include "engine/content/Content.h"
#include "engine/ui/Bar.h"
#include "level/LevelPlan.h"
#include "modules/content_management/IRemoteContentTools.h"
#include "modules/game_content/IGameRemoteContentTools.h"
#include "packing/BundleWriter.h"
#include "stories/Player.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kHill = "lantern-hill";
constexpr int kLevelOnHill = 4;

// A game that came without the second city. Only the second content host works; it offers the city, with 3 MB
// more than it needs, so that the way is long enough to be seen.
class DistantHill {
 public:
  DistantHill() {
    auto shipped = *Catalogue::Parse(*ReadFile(packed / "catalogue.json"));
    Publish(shipped);
    ShipTheRest(shipped);
    setenv("RESTAURANT_CONTENT", (folder / "game").c_str(), true);
    setenv("RESTAURANT_CONTENT_MAIN", "http://127.0.0.1:9", true);
    setenv("RESTAURANT_CONTENT_ADDITIONAL", host.Address().c_str(), true);
  }
  ~DistantHill() {
    for (auto name : {"", "_MAIN", "_ADDITIONAL"})
      unsetenv((std::string("RESTAURANT_CONTENT") + name).c_str());
    fs::remove_all(folder);
  }
  std::string Bundle() const {
    return folder / "remote" /
           Catalogue::Parse(*ReadFile(folder / "remote/catalogue.json"))->bundles[kHill].file;
  }

 private:
  void Publish(const Catalogue& shipped) {
    auto bytes = SecureRandomBytes(3 << 20);
    std::vector<PackedFile> files{{.name = "way.ogg", .bytes = {bytes.begin(), bytes.end()}}};
    auto reader = BundleReader::Open(packed / shipped.bundles.at(kHill).file);
    for (auto& [name, file] : shipped.files) {
      if (file.bundle != kHill) continue;
      files.push_back({.name = name, .bytes = *reader->Read(name), .properties = file.properties});
      for (auto& [address, target] : shipped.addresses) {
        if (target == name) files.back().addresses.push_back(address);
      }
    }
    std::vector<const PackedFile*> bundle;
    for (auto& file : files) {
      file.bundle = file.label = kHill;
      bundle.push_back(&file);
    }
    WriteBundles(folder / "remote", bundle);
  }
  void ShipTheRest(Catalogue shipped) {
    const std::string table = "tables/CityData.json";
    auto cities = Json::parse(*BundleReader::Open(packed / shipped.bundles["tables"].file)->Read(table));
    cities["Items"][1]["addressableLabels"] = {kHill};
    PackedFile changed{
        .name = table, .bytes = cities.dump(), .addresses = {"Data/Tables/CityData"}, .bundle = "cities"};
    WriteBundles(folder / "game", {&changed}, "https://CDN_PATH");

    std::erase_if(shipped.addresses,
                  [&](auto& entry) { return shipped.files[entry.second].bundle == kHill; });
    shipped.bundles.erase(kHill);
    for (auto& [name, bundle] : shipped.bundles) {
      fs::create_symlink(packed / bundle.file, folder / "game" / bundle.file);
    }
    auto game = *Catalogue::Parse(*ReadFile(folder / "game/catalogue.json"));
    game.bundles.merge(shipped.bundles);
    game.files.merge(shipped.files);
    game.addresses.merge(shipped.addresses);
    WriteFile(folder / "game/catalogue.json", game.Write());
  }

  const fs::path packed = fs::read_symlink("/proc/self/exe").parent_path().parent_path() / "content";
  const fs::path folder = fs::temp_directory_path() / ("distant-hill-" + std::to_string(getpid()));
  const bool hasFolder = fs::create_directories(folder / "remote");  // the host wants it from the start

 public:
  LocalBackend host{{.contentFolder = folder / "remote"}};
};

auto& Levels() { return IGameRemoteContentTools::Get(); }
auto Status() { return IRemoteContentTools::Get().GetAggregateStatusDownloading({kHill}); }
bool IsAsking(Player& player) { return player.Sees("confirmLabel"); }

}  // namespace

TEST_CASE("a city is downloaded before the player goes there, whatever happens on the way") {
  DistantHill hill;
  Player player;
  CHECK_FALSE(Levels().CheckNeedDownloadGroupContent(1));
  REQUIRE(Levels().CheckNeedDownloadGroupContent(kLevelOnHill));

  hill.host.Behave("content", {.bytesPerSecond = 4e6});
  auto journey = Levels().DownloadContentGroups(kLevelOnHill, {});
  REQUIRE(WaitFor([&] { return IsAsking(player); }, 1 / 30.));
  player.Wait(0.5);
  player.Look("story-download-question");
  CHECK(player.Reads("contentSizeText") == "3MB");
  CHECK_FALSE(player.Sees("progressBar"));

  CHECK(player.Tap("confirm"));
  REQUIRE(WaitFor([&] { return Status().progress > 0.3; }, 1 / 30.));
  player.Wait(0.3);
  player.Look("story-download-progress");
  CHECK_FALSE(IsAsking(player));
  CHECK(player.Find("fillImage")->Find<Bar>()->fill > 0.3);
  CHECK(player.Reads("downloadProgressText").ends_with("/3Mb"));

  SUBCASE("it is stopped") {
    IRemoteContentTools::Get().StopAllDownloads();
    REQUIRE(WaitFor([&] { return IsAsking(player); }, 1 / 30.));
  }
  SUBCASE("the game is killed, and goes on from there") {
    player.KillAndRestart();
    journey = Levels().DownloadContentGroups(kLevelOnHill, {});
    REQUIRE(WaitFor([&] { return IsAsking(player); }, 1 / 30.));
    player.Wait(0.5);
    CHECK(player.Tap("confirm"));
    REQUIRE(WaitFor([&] { return Status().progress > 0; }, 1 / 30.));
    CHECK(Status().progress > 0.3);
  }
  SUBCASE("what arrives is broken") {
    player.toleratesErrors = true;
    IRemoteContentTools::Get().StopAllDownloads();
    REQUIRE(WaitFor([&] { return IsAsking(player); }, 1 / 30.));
    auto whole = *ReadFile(hill.Bundle());
    WriteFile(hill.Bundle(), std::string(whole.size(), '?'));
    CHECK(player.Tap("confirm"));
    REQUIRE(WaitFor([&] { return IsAsking(player); }, 1 / 30.));
    CHECK(Status().existIsErrorDownloading);
    WriteFile(hill.Bundle(), whole);
  }
  if (IsAsking(player)) CHECK(player.Tap("confirm"));
  REQUIRE(WaitFor([&] { return journey.IsOver(); }, 1 / 30.));
  player.Wait(0.5);
  CHECK_FALSE(player.Sees("confirm"));
  CHECK_FALSE(Levels().CheckNeedDownloadGroupContent(kLevelOnHill));
  CHECK(Content::Get().Load<LevelPlan>("Levels/taco-terrace.prefab"));
}
