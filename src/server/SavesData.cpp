#include "server/SavesData.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "game/AllPlayerRecords.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/data_management/IStoragesStartup.h"
#include "storage/sqlite/DamagedDatabase.h"

namespace {

constexpr const char* kModules = "save1";

// What is to be done for each table to store its records.
using Steps = std::vector<std::function<bool()>>;

// All is converted before anything is stored. Throws where the save can't be read.
Steps ReadAll(const Json& save, bool isOnlyForUnreadable) {
  Steps steps;
  AllPlayerRecords::ForEach([&]<class S>(S& records) {
    using Data = BaseSerializableData<typename S::RowType>;
    auto member = save.find(S::RowType::kNames.inSave);
    auto data = FromJson<Data>(member == save.end() ? Json() : *member, JsonMapping::General);
    steps.push_back([&records, data = std::move(data), isOnlyForUnreadable] {
      records.HasUnreadable();  // looks through the table, so that it is known whether it can be used at all
      if (records.IsLoadFailed()) records.WipeTable();
      bool isPartKept = isOnlyForUnreadable && !records.IsLoadFailed();
      return isPartKept ? records.ReplaceUnreadable(data) : records.SetAllData(&data);
    });
  });
  return steps;
}

bool StoreAll(const Steps& steps) {
  auto& database = DBHelper::Provider();
  database.BeginTransaction();
  bool isStored =
      std::ranges::all_of(steps, [](auto& step) { return step(); }) && database.CommitTransaction();
  if (!isStored) database.RollbackTransaction();
  return isStored;
}

struct OutgoingSaves {
  bool areKeptBack = false;
};

}  // namespace

void SavesData::KeepBack() { Run::Get<OutgoingSaves>().areKeptBack = true; }
bool SavesData::AreKeptBack() { return Run::Get<OutgoingSaves>().areKeptBack; }

Task<std::optional<std::string>> SavesData::Collect(DataManagement::IStoragesContainer& storagesContainer) {
  bool areRecordsWhole = true;
  AllPlayerRecords::ForEach([&](AnyUserDataStorage& records) { areRecordsWhole &= records.IsWhole(); });
  if (AreKeptBack() || !areRecordsWhole) co_return {};
  std::string save = "{";
  try {
    AllPlayerRecords::ForEach([&]<class S>(S& records) {
      save += fmt::format("\"{}\":{},", S::RowType::kNames.inSave,
                          ToJson(records.GetAllData(), JsonMapping::General));
    });
  } catch (const std::exception& failure) {
    Log::Error("[SavesData] The records can't be sent: {}", failure.what());
    co_return {};
  }
  auto modules = Json::object();
  bool areModulesWhole = co_await storagesContainer.Extract(modules);
  if (!areModulesWhole) co_return {};
  co_return save + fmt::format("\"{}\":{}}}", kModules, JsonToText(modules));
}

bool SavesData::HasLost(DataManagement::IStoragesStartup& storagesStartup) {
  bool hasUnreadable = false;  // all of them are to be looked through
  AllPlayerRecords::ForEach(
      [&](auto& records) { hasUnreadable |= records.HasUnreadable() || records.IsLoadFailed(); });
  if (hasUnreadable) KeepCopyOfDamaged(DBHelper::Path());
  return storagesStartup.HasLostRecords() || hasUnreadable;
}

static void KeepPurchases(Json& player, bool isSamePlayer) {
  auto record = FromJson<PlayerUserData>(player, JsonMapping::General);
  PlayerUserStorage stored;
  stored.InitItems();
  for (auto& here : stored.All()) {
    if (isSamePlayer) record.TakeOverPurchases(here);
    record.RememberPlayers(here);
  }
  player = ParseJson(ToJson(record, JsonMapping::General));
}

enum class Use { OfSamePlayer, OfAnother, OnlyForLost };

static bool Take(const std::string& save, DataManagement::IStoragesStartup& storagesStartup, Use use) {
  static const Json::json_pointer kPlayer("/playerUserStorage/baseUserData/0");
  bool isOnlyForLost = use == Use::OnlyForLost;
  try {
    auto document = ParseJson(save);
    bool hasPlayer = document.contains(kPlayer);
    if (!hasPlayer && !isOnlyForLost) throw std::invalid_argument("the player's own record is missing");
    if (!isOnlyForLost) KeepPurchases(document[kPlayer], use == Use::OfSamePlayer);
    auto records = ReadAll(document, isOnlyForLost);
    auto modules = document.value(kModules, isOnlyForLost ? Json::object() : Json());
    if (!storagesStartup.SetReadWriteSaveData(modules, isOnlyForLost)) return false;
    if (StoreAll(records)) return true;
    storagesStartup.SetReadWriteSaveData(Json());
  } catch (const std::exception& failure) {
    Log::Error("[SavesData] The cloud save can't be read: {}", failure.what());
  }
  return false;
}

bool SavesData::Apply(const std::string& save, DataManagement::IStoragesStartup& storagesStartup,
                      bool isSamePlayer) {
  return Take(save, storagesStartup, isSamePlayer ? Use::OfSamePlayer : Use::OfAnother);
}
bool SavesData::Mend(const std::string& save, DataManagement::IStoragesStartup& storagesStartup) {
  return Take(save.empty() ? "{}" : save, storagesStartup, Use::OnlyForLost);
}
