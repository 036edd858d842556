#include <filesystem>
#include <set>

#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "TestHome.h"
#include "engine/base/TypeName.h"
#include "game/AllGameTables.h"
#include "game/GameTables.h"
#include "game/RemoteConfigStoragesUpdateWrapper.h"
#include "game/rewards/SOStorages.h"

namespace {

using Places = std::set<std::string>;

// Finds what a document says and the row read from it no longer knows.
void FindLost(const Json& said, const Json& understood, const std::string& place, Places& lost) {
  if (said.is_object() && understood.is_object()) {
    for (auto& [key, value] : said.items()) {
      auto known = understood.find(key);
      known == understood.end() ? void(lost.insert(place + "." + key))
                                : FindLost(value, *known, place + "." + key, lost);
    }
  } else if (said.is_array() && understood.is_array() && said.size() == understood.size()) {
    for (size_t i = 0; i < said.size(); ++i) FindLost(said[i], understood[i], place + "[]", lost);
  } else if (said.is_number() && understood.is_number()) {
    if (said.get<double>() != doctest::Approx(understood.get<double>())) lost.insert(place);
  } else if (said != understood) {
    lost.insert(place);
  }
}

std::string Lines(const Places& places) {
  std::string lines;
  for (auto& place : places) lines += "\n  " + place;
  return lines;
}

}  // namespace

TEST_CASE("every field of every table's document is read") {
  TestHome home;
  Places lost, documents;
  AllGameTables::ForEach([&]<class S>(S&) {
    using Row = typename S::RowType;
    std::string path = Row::kNames.document;
    documents.insert(std::filesystem::path(path).filename());
    Json document = Json::parse(JsonHelper::ReadResource(path));
    for (auto& row : document.at("Items")) FindLost(row, Json::parse(ToJson(FromJson<Row>(row))), path, lost);
  });
  Json views = Json::parse(JsonHelper::ReadResource("SOStorages"));
  FindLost(views, Json::parse(ToJson(FromJson<SOStorages>(views))), "SOStorages", lost);
  documents.insert("SOStorages");
  CHECK_MESSAGE(lost.empty(), Lines(lost));

  // These belong to modules.
  for (auto other : {"BattlePass", "BattlePassSchedule", "GameContentManagementData"})
    documents.insert(other);
  for (auto& file : std::filesystem::directory_iterator("content/tables")) {
    if (file.path().extension() == ".json")
      CHECK_MESSAGE(documents.contains(file.path().stem()), file.path(),
                    " is read by no table of AllGameTables");
  }
}

TEST_CASE("all tables load without a complaint") {
  TestHome home;
  std::string errors;
  Log::Listen([&](const LogEntry& entry) {
    if (entry.level >= LogEntry::Error) errors += entry.text + "\n";
  });
  InitDeployStorages();
  CHECK(errors == "");
  AllGameTables::ForEach([](auto& table) {
    CHECK(table.IsInited());
    CHECK(table.All().Count() > 0);
  });
}

TEST_CASE("remote rows take the places of those with their ids, or join their tables") {
  TestHome home;
  InitDeployStorages();
  int interval = SettingsStorage::Get().GetSaveSendInterval();
  int unnamed = SettingsStorage::Get().GetInterstitialLevel();
  size_t relics = RelicStorage::Get().All().Count();
  StoragesMap::UpdateStorages(StoragesMap::Read(R"({"versions":[265],
      "settingsStorage":[{"id":0,"SaveSendInterval":1},{"id":0,"SaveSendInterval":77}]})"));
  CHECK(interval != 77);
  CHECK(SettingsStorage::Get().GetSaveSendInterval() == 77);
  CHECK(unnamed != 0);
  CHECK(SettingsStorage::Get().GetInterstitialLevel() == unnamed);
  CHECK(RelicStorage::Get().All().Count() == relics);

  Json everywhere = Json::parse(ToJson(RemoteConfigStoragesUpdateWrapper()));
  for (auto& [key, rows] : everywhere.items()) {
    if (key != "versions" && rows.is_array()) rows = Json::parse(R"([{"id":99999}])");
  }
  StoragesMap::UpdateStorages(FromJson<RemoteConfigStoragesUpdateWrapper>(everywhere));
  AllGameTables::ForEach([]<class S>(S& table) {
    CAPTURE(TypeName<S>());
    bool isOpen = !std::is_same_v<S, ProgressEventLeaderBoardStorage>;
    CHECK((table.GetObjectByID(99999) != nullptr) == isOpen);
  });
}
