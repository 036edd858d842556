#pragma once
#include "game/season/BattlePassProgress.h"
#include "modules/data_management/JsonReadWriteSqliteStorage.h"

// The player's record of a season, from its first day until it is paid out.
struct BattlePassUserData : DataManagement::BaseUserData<int>, BattlePassProgress {
  void Fields(Archive& archive) {
    BaseUserData::Fields(archive);
    BattlePassProgress::Fields(archive);
  }
  std::string ToString() const;

  bool isTimelineEventPlaned = false;  // its end, in this run
};

// Every change also goes into the note beside the player's balances, in their transaction
// (BattlePassNoteStorage). So each start finds the record as those know it, wherever the game was killed.
class BattlePassUserStorage : public DataManagement::JsonReadWriteSqliteStorage<BattlePassUserData> {
  using Record = DataManagement::Row<BattlePassUserData>;

 public:
  static constexpr const char* ServiceName = "BattlePassUserData";
  using JsonReadWriteSqliteStorage::JsonReadWriteSqliteStorage;

  Record GetCurrentBattlePassOrDefault() const;  // null: no season runs
  // Null, and logged, if there is a season of this pass already.
  Record CreateBattlePassUserData(int battlePassId, int battlePassScheduleId);

  Record Update(Record item) override;
  Record RemoveWithDb(Record item) override;
  void OnStorageInitComplete() override;
};
