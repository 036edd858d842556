#include <filesystem>
#include <set>

#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "TestHome.h"
#include "data/tables/ActionStorage.h"
#include "data/tables/BenchStorage.h"
#include "data/tables/ChestStorage.h"
#include "data/tables/CityStorage.h"
#include "data/tables/CurrencyStorage.h"
#include "data/tables/EquipmentBonusStorage.h"
#include "data/tables/EquipmentGradeStorage.h"
#include "data/tables/EquipmentStorage.h"
#include "data/tables/EventScheduleStorage.h"
#include "data/tables/FeaturesDisablingStorage.h"
#include "data/tables/LevelProgressAwardsStorage.h"
#include "data/tables/LevelStorage.h"
#include "data/tables/MoneyBoxStorage.h"
#include "data/tables/ProgressEventInvestorStorage.h"
#include "data/tables/ProgressEventLeaderBoardStorage.h"
#include "data/tables/ProgressEventManagerStorage.h"
#include "data/tables/ProgressEventStorage.h"
#include "data/tables/RelicStorage.h"
#include "data/tables/SecondaryEventStorage.h"
#include "data/tables/SettingsStorage.h"
#include "data/tables/ShopEventStorage.h"
#include "data/tables/ShopOfferStorage.h"
#include "data/tables/ShopSlotDataStorage.h"
#include "data/tables/ShopTabDataStorage.h"
#include "data/tables/ThreeChestStorage.h"
#include "data/tables/UpgradeStorage.h"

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

template <class T>
void Check(Places& lost, Places& documents) {
  auto& path = StoragesMap::GetPath<T>();
  documents.insert(std::filesystem::path(path).filename());
  for (auto& row : Json::parse(JsonHelper::ReadResource(path)).at("Items")) {
    FindLost(row, Json::parse(ToJson(FromJson<T>(row))), path, lost);
  }
}

template <class... T>
void CheckAll(Places& lost, Places& documents) {
  (Check<T>(lost, documents), ...);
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
  CheckAll<ActionData, ActionQuestData, BenchData, BenchRewardData, BenchRewardPoolData, ChestData, CityData,
           CurrencyData, EquipmentBonusData, EquipmentData, EquipmentGradeData, EventScheduleData,
           FeaturesDisablingData, LevelData, LevelProgressAwardData, MoneyBoxData, ProgressEventConfig,
           ProgressEventInvestorData, ProgressEventLeaderBoardConfig, ProgressEventManagerConfig, RelicData,
           SecondaryEventData, SecondaryEventScheduleData, SettingsData, ShopEventData,
           ShopEventSchedulerData, ShopKitData, ShopOfferData, ShopSlotData, ShopTabData, ThreeChestData,
           UpgradeData>(lost, documents);
  CHECK_MESSAGE(lost.empty(), Lines(lost));
}
