#include <filesystem>

#include <doctest/doctest.h>

#include "backend/LocalBackend.h"
#include "engine/base/Files.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/content/ContentDownloads.h"
#include "engine/content/Document.h"
#include "engine/content/Sprite.h"
#include "engine/device/DeviceFolders.h"
#include "engine/render/ModelReference.h"
#include "engine/tasks/Loop.h"
#include "packing/AddressBook.h"
#include "packing/Packing.h"
#include "packing/Uses.h"

namespace {

// A content folder as small as one can be, and what is packed from it.
struct SmallProject {
  std::string home = std::filesystem::temp_directory_path() / ("packing" + std::to_string(getpid()));
  PackFolders folders{home + "/content", home + "/packed", home + "/src", home + "/icons"};

  SmallProject() {
    Write("content/addresses.txt",
          "Icons/*.png = sprite *\n"
          "* = file templates/windows/*/*.ui\n"
          "Levels/*.prefab = file levels/*.json\n"
          "Data/Tables/* = file tables/*.json\n"
          "words hot = pot=coral\n"
          "Dishes/*.prefab = model bowl $*\n"
          "Dishes/*.png = picture bowl $* turn=45\n"
          "host = https://CDN_PATH\n"
          "label far = Levels/far.prefab\n");
    Write("content/look/tokens.json",
          R"({"colours": {"surface": {"row": "#ff0000"}}, "parts": {"ui-row": {"slice": [1, 2, 3, 4]}}})");
    Write("content/models/shapes.json", R"({"scale": 1, "colours": {"coral": "#ff0000"},
                                             "models": {"bowl": {"slots": {"pot": "#0000ff"}, "parts": [
                                               {"box": [1, 1, 1], "colour": "@pot"}]}}})");
    Write("content/levels/far.json", "{}");
    Write("content/sprites/ui-row.svg", Square(8, "$surface.row"));
    Write("content/sprites/placeholder.svg", Square(4, "#00ff00"));
    Write("content/sprites/pin.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 10"/>)");
    Write("content/templates/windows/shop/ShopWindow.ui", "image gem size=300\n");
    Write("content/tables/CityData.json",
          R"({"Items": [{"icon": "Icons/boat.png", "addressableLabels": []}]})");
    Write("content/tables/GameContentManagementData.json", R"({"Items": [{"labels": []}]})");
    Write("src/Code.cpp",
          R"(Show("Maps/unknown.png"); Show("anchor"); Show("Dishes/hot.png"); Put("Dishes/hot.prefab");)");
    Write("icons/icons.json",
          "{\n\t\"icons\": {\n"
          "\t\t\"gem\": {\n\t\t\t\"body\": \"<path d=\\\"M0 0h128v128z\\\"/>\"\n\t\t},\n"
          "\t\t\"boat\": {\n\t\t\t\"parent\": \"gem\"\n\t\t},\n"
          "\t\t\"anchor\": {\n\t\t\t\"parent\": \"gem\"\n\t\t},\n"
          "\t\t\"unused\": {\n\t\t\t\"parent\": \"gem\"\n\t\t}\n\t}\n}\n");
  }
  ~SmallProject() { std::filesystem::remove_all(home); }

  void Write(const std::string& file, std::string_view text) { REQUIRE(WriteFile(home + "/" + file, text)); }
  static std::string Square(int size, const std::string& colour) {
    auto length = std::to_string(size);
    return "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" + length + "\" height=\"" + length +
           "\"><rect width=\"100\" height=\"100\" fill=\"" + colour + "\"/></svg>";
  }
};

}  // namespace

TEST_CASE("what tables, templates and code ask for is found by their own addresses") {
  SmallProject project;
  REQUIRE(Pack(project.folders));
  Run run;
  auto& content = Content::Get();
  content.Open(project.folders.destination);

  CHECK(content.Load<Document>("ShopWindow")->text == "image gem size=300\n");
  CHECK(content.Load<Document>("Data/Tables/CityData")->text.contains("boat"));
  CHECK(content.Load<Document>("Dishes/hot.prefab")->text == R"({"model":"bowl","slots":{"pot":"coral"}})");
  ModelLibrary models;
  models.LoadAll(content);
  auto bowl = content.Load<ModelReference>("Dishes/hot.prefab")->Make(models);
  CHECK(bowl.WorldBounds().Size() == Vector3{1, 1, 1});
  auto row = content.Load<Sprite>("ui-row");
  REQUIRE(row);
  CHECK(row->size == Vector2{8, 8});
  CHECK(row->slice.bottom == 4);
  CHECK(row->image.Read(0).At(5, 5)[0] == 255);
  CHECK(content.Load<Sprite>("pin")->size == Vector2{20, 10});
  CHECK(content.Load<Sprite>("gem")->image.Width(0) == 300);  // as large as the template draws it
  CHECK(content.Load<Sprite>("gem")->image.Width(1) == 150);
  CHECK(content.Load<Sprite>("Icons/boat.png") == content.Load<Sprite>("boat"));
  auto picture = content.Load<Sprite>("Dishes/hot.png");
  REQUIRE(picture);
  auto image = picture->image.Read(0);
  auto* middle = image.At(256, 256);
  CHECK(middle[0] > 50 + middle[2]);
  CHECK(image.At(0, 0)[3] == 0);
  CHECK(content.Has("anchor"));
  CHECK(!content.Has("unused"));

  CHECK(content.Load<Sprite>("Maps/unknown.png") == content.Load<Sprite>("placeholder"));
  CHECK(ReadFile(project.folders.destination + "/missing.txt") == "Maps/unknown.png  (src/Code.cpp)\n");
}

TEST_CASE("packing follows each change and gives the same bytes for the same sources") {
  SmallProject project;
  auto catalogue = [&] {
    REQUIRE(Pack(project.folders));
    return *ReadFile(project.folders.destination + "/catalogue.json");
  };
  auto first = catalogue();
  project.Write("content/sprites/ui-row.svg", SmallProject::Square(9, "#0000ff"));
  CHECK(catalogue() != first);
  project.Write("content/sprites/ui-row.svg", SmallProject::Square(8, "#ff0000"));
  std::filesystem::remove_all(project.folders.destination);
  CHECK(catalogue() == first);
}

TEST_CASE("a label that a table names no longer comes with the game") {
  SmallProject project;
  auto content = [&](const char* part) {
    REQUIRE(Pack(project.folders));
    return Catalogue::Parse(*ReadFile(project.folders.destination + part + "/catalogue.json")).value();
  };
  CHECK(content("").Find("Levels/far.prefab"));
  CHECK(content("").host == "https://CDN_PATH");
  CHECK(content("/remote").bundles.empty());
  project.Write("content/tables/CityData.json", R"({"Items": [{"addressableLabels": ["far"]}]})");
  CHECK(!content("").Find("Levels/far.prefab"));
  CHECK(content("/remote").Find("Levels/far.prefab"));
  CHECK(content("/remote").bundles.at("far").labels == std::vector<std::string>{"far"});

  LocalBackend host({.contentFolder = project.folders.destination + "/remote"});
  Run run;
  DeviceFolders::Get().SetHome(project.home);
  Content::Get().Open(project.folders.destination);
  auto& downloads = ContentDownloads::Get();
  downloads.resolveAddress = [&](std::string url) {
    return url.replace(url.find("CDN_PATH"), 8, host.Address());
  };
  auto finish = [](auto task) {
    while (!task.IsOver()) Loop::Frame(0.001);
    return task;
  };
  finish(downloads.UpdateCatalogues(finish(downloads.FindNewCatalogues()).Result())).Result();
  finish(downloads.Download({"far"})).Result();
  CHECK(Content::Get().Load<Document>("Levels/far.prefab")->text == "{}");
}

TEST_CASE("a star stands for a name, and the last one counts") {
  CHECK(Fit("Icons/*.png", "Icons/boat.png") == "boat");
  CHECK(Fit("windows/*/*.ui", "windows/shop/ShopWindow.ui") == "ShopWindow");
  CHECK(!Fit("*.png", "Icons/boat.png"));
  CHECK(!Fit("boat", "boats"));
}

TEST_CASE("a sprite is made as large as the parts draw what they are given") {
  Uses uses([](std::string_view name) { return name == "boat" || name == "gem" || name == "star"; });
  uses.AddTemplates({{"hero", "params icon=gem size=100\nimage $icon size=$size\n"},
                     {"Window", "star \"boat\" // gem\nhero boat #boat size=20\n  icon=gem\n"},
                     {"OtherWindow", "hero size=400\n"}});
  CHECK(uses.sprites == std::map<std::string, float>{{"boat", 400}, {"gem", 100}});
}

TEST_CASE("all that the game asks for is made of something") {
  CHECK(ReadFile("build/content/missing.txt").value_or("nothing is packed") == "");
}
