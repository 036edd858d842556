#include <filesystem>

#include <doctest/doctest.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/content/Document.h"
#include "engine/content/Sprite.h"
#include "engine/device/DeviceFolders.h"
#include "engine/tasks/Loop.h"
#include "packing/BundleWriter.h"

namespace {

struct SomeContent {
  std::string folder = std::filesystem::temp_directory_path() / ("content" + std::to_string(getpid()));
  Run run;
  Content& content = Content::Get();
  std::vector<std::string> errors;

  SomeContent() {
    PackedFile tale{
        .name = "tale.txt", .bytes = "Once upon a time", .addresses = {"Tale", "tale.txt"}, .bundle = "a"};
    PackedFile end{.name = "end.txt", .bytes = "The end", .addresses = {"End"}, .bundle = "a"};
    REQUIRE(WriteBundles(folder, {&tale, &end}));
    content.Open(folder);
    Log::Listen([this](const LogEntry& entry) { errors.push_back(entry.text); });
  }
  ~SomeContent() { std::filesystem::remove_all(folder); }
};

}  // namespace

TEST_CASE("an asset is one for all who hold it and goes with the last") {
  SomeContent some;
  auto tale = some.content.Load<Document>("Tale");
  REQUIRE(tale);
  CHECK(tale->text == "Once upon a time");
  CHECK(some.content.Load<Document>("tale.txt") == tale);
  std::weak_ptr<const Document> trace = tale;
  tale.reset();
  CHECK(trace.expired());
  CHECK(some.content.Load<Document>("Tale")->text == "Once upon a time");
}

TEST_CASE("assets that are loaded at the same time are one") {
  SomeContent some;
  auto first = some.content.LoadAsync<Document>("Tale"), second = some.content.LoadAsync<Document>("Tale");
  auto other = some.content.LoadAsync<Document>("End");
  CHECK(!first.IsDone());
  auto third = some.content.Load<Document>("Tale");
  while (!first.IsOver() || !second.IsOver() || !other.IsOver()) Loop::Frame(0.01);
  CHECK(first.Result()->text == "Once upon a time");
  CHECK(first.Result() == second.Result());
  CHECK(first.Result() == third);
  CHECK(other.Result()->text == "The end");
}

TEST_CASE("a downloaded catalogue that has lost its bundles hides nothing of what came with the game") {
  SomeContent some;
  DeviceFolders::Get().SetHome(some.folder);
  auto catalogue = *Catalogue::Parse(*ReadFile(some.folder + "/catalogue.json"));
  catalogue.bundles.clear();
  REQUIRE(WriteFile(DeviceFolders::Get().cache + "/content/catalogue.json", catalogue.Write()));
  some.content.Open(some.folder);
  CHECK(some.content.Load<Document>("Tale"));
}

TEST_CASE("a failed load gives nothing and is reported once") {
  SomeContent some;
  CHECK(!some.content.Load<Document>("Nowhere"));
  CHECK(!some.content.Load<Document>("Nowhere"));
  auto late = some.content.LoadAsync<Document>("Nowhere");
  REQUIRE(late.IsDone());
  CHECK(!late.Result());
  CHECK(some.errors.size() == 1);
  CHECK(some.errors.back() == "Content \"Nowhere\" can't be loaded: nothing has this address");

  CHECK(!some.content.Load<Sprite>("Tale"));
  CHECK(some.errors.back().contains("tale.txt is of another kind"));
}
