#include "season/rules/BattlePassUserStorage.h"

#include "game/season/BattlePassNoteStorage.h"
#include "modules/data_management/StorageInfoAttribute.h"

const DataManagement::StorageInfoAttribute<BattlePassUserStorage> kStorage(Module::BattlePass,
                                                                           {.Capacity = 10,
                                                                            .TableName = "battle_pass"});

using Record = DataManagement::Row<BattlePassUserData>;

std::string BattlePassUserData::ToString() const {
  return fmt::format("id: {} | battlePassId: {} | battlePassScheduleId:{}", id, battlePassId,
                     battlePassScheduleId);
}

Record BattlePassUserStorage::GetCurrentBattlePassOrDefault() const {
  return Count() == 0 ? nullptr : (*begin()).second;
}

Record BattlePassUserStorage::CreateBattlePassUserData(int battlePassId, int battlePassScheduleId) {
  for (auto& [id, present] : *this) {
    if (present->battlePassId != battlePassId) continue;
    Log::Error("{} Error create battle pass({} | {}), already exist({})", ServiceName, battlePassId,
               battlePassScheduleId, present->ToString());
    return nullptr;
  }
  auto record = NewObject();
  record->battlePassId = battlePassId;
  record->battlePassScheduleId = battlePassScheduleId;
  record->currentLevel = record->lastVisibleRewardedLevel = 1;
  return Update(record);
}

Record BattlePassUserStorage::Update(Record item) {
  if (item) BattlePassNoteStorage::Get().Write(*item, false);
  return JsonReadWriteSqliteStorage::Update(item);
}

Record BattlePassUserStorage::RemoveWithDb(Record item) {
  if (item) BattlePassNoteStorage::Get().Write(*item, true);
  return JsonReadWriteSqliteStorage::RemoveWithDb(item);
}

void BattlePassUserStorage::OnStorageInitComplete() {
  auto* note = BattlePassNoteStorage::Get().Find();
  if (!note) return;
  auto record = GetCurrentBattlePassOrDefault();
  if (note->isOver) {
    bool isPaidOut = record && record->battlePassScheduleId == note->progress.battlePassScheduleId;
    if (isPaidOut) RemoveWithDb(record);
    return;
  }
  if (!record) record = NewObject();
  static_cast<BattlePassProgress&>(*record) = note->progress;
  Update(record);
}
