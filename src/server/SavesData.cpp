#include "server/SavesData.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "data/player/AllPlayerRecords.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/data_management/IStoragesStartup.h"

namespace {

constexpr const char* kModules = "save1";

struct RecordTable {
  const char* member;
  int turn;  // when a save is applied
  bool (*isWhole)();
  void (*write)(Json& json);
  std::function<bool()> (*read)(const Json& json);  // what it gives stores the records
};

template <class S>
RecordTable Table(const char* member, int turn) {
  return {member, turn, [] { return S::Get().IsInited() && !S::Get().IsLoadFailed(); },
          [](Json& json) { WriteJson(json, JsonMapping::General, FieldsOf(S::Get().GetAllData())); },
          [](const Json& json) -> std::function<bool()> {
            using Data = decltype(S::Get().GetAllData());
            return [data = FromJson<Data>(json, JsonMapping::General)] { return S::Get().SetAllData(&data); };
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
std::map<int, std::function<bool()>> ReadAll(const Json& save) {
  std::map<int, std::function<bool()>> inTurn;
  for (auto& table : kTables) {
    auto member = save.find(table.member);
    inTurn[table.turn] = table.read(member == save.end() ? Json() : *member);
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
  Json save;
  for (auto& table : kTables) table.write(save[table.member]);
  bool areModulesWhole = co_await storagesContainer.Extract(save[kModules] = Json::object());
  if (!areModulesWhole) co_return {};
  co_return JsonToText(save);
}

bool SavesData::Apply(const std::string& save, DataManagement::IStoragesStartup& storagesStartup) {
  try {
    auto document = Json::parse(save);
    if (!document.is_object()) throw std::invalid_argument("it is no JSON object");
    auto records = ReadAll(document);
    if (!storagesStartup.SetReadWriteSaveData(document.value(kModules, Json()))) return false;
    if (StoreAll(records)) return true;
    storagesStartup.SetReadWriteSaveData(Json());
  } catch (const std::exception& failure) {
    Log::Error("[SavesData] The cloud save can't be read: {}", failure.what());
  }
  return false;
}
