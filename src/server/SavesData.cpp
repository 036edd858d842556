#include "server/SavesData.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "game/AllPlayerRecords.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/data_management/IStoragesStartup.h"
#include "storage/sqlite/DamagedDatabase.h"

namespace {

constexpr const char* kModules = "save1";

struct RecordTable {
  const char* member;
  int turn;  // when a save is applied
  bool (*isWhole)();
  bool (*hasUnreadable)();
  std::string (*write)();
  std::function<bool()> (*read)(const Json& json,
                                bool isOnlyForUnreadable);  // what it gives stores the records
};

template <class S>
RecordTable Table(const char* member, int turn) {
  return {member,
          turn,
          [] { return S::Get().IsWhole(); },
          [] { return S::Get().HasUnreadable(); },
          [] { return ToJson(S::Get().GetAllData(), JsonMapping::General); },
          [](const Json& json, bool isOnlyForUnreadable) -> std::function<bool()> {
            using Data = decltype(S::Get().GetAllData());
            return [data = FromJson<Data>(json, JsonMapping::General), isOnlyForUnreadable] {
              return isOnlyForUnreadable ? S::Get().ReplaceUnreadable(data) : S::Get().SetAllData(&data);
            };
          }};
}

// In the order of the document.
const RecordTable kTables[] = {
    Table<ActionUserStorage>("actionUserStorage", 16),
    Table<AdCooldownUserStorage>("addCooldownUserStorage", 14),
    Table<BenchUserStorage>("benchUserStorage", 1),
    Table<WheelOfFortuneUserStorage>("wheelOfFortuneUserStorage", 2),
    Table<DishOfTheDayUserStorage>("dishOfTheDayUserStorage", 3),
    Table<StaffUserStorage>("staffUserStorage", 4),
    Table<FreeChestWatchUserStorage>("freeChestUserData", 6),
    Table<EquipmentUserStorage>("equipmentUserStorage", 5),
    Table<LevelUserStorage>("levelUserStorage", 10),
    Table<PlayerUserStorage>("playerUserStorage", 11),
    Table<RelicUserStorage>("relicUserStorage", 12),
    Table<ShopSlotUserDataStorage>("shopSlotUserDataStorage", 15),
    Table<TutorialUserDataStorage>("tutorialUserStorage", 17),
    Table<UpgradeUserStorage>("upgradeUserStorage", 13),
    Table<TokenUserStorage>("tokenUserStorage", 18),
    Table<ThreeDaysRewardUserDataStorage>("threeDaysRewardUserData", 19),
    Table<ShopOfferUserStorage>("shopOfferUserStorage", 20),
    Table<BoostUserStorage>("boostUserStorage", 7),
    Table<StaffSkinsUserStorage>("staffSkinsUserStorage", 21),
    Table<QuestUserStorage>("questuserStorage", 22),
    Table<ValidatorUserStorage>("validatorUserStorage", 8),
    Table<ShopEventUserStorage>("shopEventUserStorage", 9),
    Table<SubscriptionUserStorage>("subscriptionUserStorage", 23),
    Table<AnimalUserStorage>("animalUserStorage", 24),
    Table<ProgressEventManagerUserStorage>("progressEventManagerUserStorage", 25),
    Table<ProgressEventInvestorUserStorage>("progressEventInvestorUserStorage", 26),
    Table<ProgressEventUserStorage>("progressEventUserStorage", 27),
    Table<MarathonUserStorage>("marathonUserData", 28),
    Table<MoneyBoxUserStorage>("moneyBoxUserData", 29),
};
static_assert(std::size(kTables) == AllPlayerRecords::kCount, "a record is missing in the save");

// All is converted before anything is stored. Throws where the save can't be read.
std::map<int, std::function<bool()>> ReadAll(const Json& save, bool isOnlyForUnreadable) {
  std::map<int, std::function<bool()>> inTurn;
  for (auto& table : kTables) {
    auto member = save.find(table.member);
    inTurn[table.turn] = table.read(member == save.end() ? Json() : *member, isOnlyForUnreadable);
  }
  return inTurn;
}

bool StoreAll(const std::map<int, std::function<bool()>>& inTurn) {
  auto& database = DBHelper::Provider();
  database.BeginTransaction();
  bool isStored =
      std::ranges::all_of(inTurn, [](auto& table) { return table.second(); }) && database.CommitTransaction();
  if (!isStored) database.RollbackTransaction();
  return isStored;
}

struct OutgoingSaves {
  bool areKeptBack = false;
};

}  // namespace

void SavesData::KeepBack() { Run::Get<OutgoingSaves>().areKeptBack = true; }

Task<std::optional<std::string>> SavesData::Collect(DataManagement::IStoragesContainer& storagesContainer) {
  bool areRecordsWhole = std::ranges::all_of(kTables, [](auto& table) { return table.isWhole(); });
  if (Run::Get<OutgoingSaves>().areKeptBack || !areRecordsWhole) co_return {};
  std::string save = "{";
  try {
    for (auto& table : kTables) save += fmt::format("\"{}\":{},", table.member, table.write());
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
  for (auto& table : kTables) hasUnreadable |= table.hasUnreadable();
  if (hasUnreadable) KeepCopyOfDamaged(DBHelper::Path());
  return storagesStartup.HasLostRecords() || hasUnreadable;
}

static bool Take(const std::string& save, DataManagement::IStoragesStartup& storagesStartup,
                 bool isOnlyForLost) {
  try {
    auto document = ParseJson(save);
    bool hasPlayer = document.contains(Json::json_pointer("/playerUserStorage/baseUserData/0"));
    if (!hasPlayer && !isOnlyForLost) throw std::invalid_argument("the player's own record is missing");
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

bool SavesData::Apply(const std::string& save, DataManagement::IStoragesStartup& storagesStartup) {
  return Take(save, storagesStartup, false);
}
bool SavesData::Mend(const std::string& save, DataManagement::IStoragesStartup& storagesStartup) {
  return Take(save.empty() ? "{}" : save, storagesStartup, true);
}
