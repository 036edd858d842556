#include "game/PlayerRecords.h"

#include <any>

#include "game/AllPlayerRecords.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"

// What was removed while nothing could be written must not come back.
template <class S>
static void RemoveOthers(const S& records) {
  using Record = typename S::RowType;
  std::vector<int> others;
  DBHelper::LoadAllObjects<Record>([&](SqliteStatement& row) {
    int id = int(row.Integer("id"));
    if (!records.All().Find(id)) others.push_back(id);
  });
  for (int id : others) DBHelper::RemoveObject<Record>(id);
}

static void WriteAll() {
  DBHelper::AllOrNothing([] {
    AllPlayerRecords::ForEach([](auto& records) {
      if (records.IsWhole()) RemoveOthers(records);
      for (auto& record : records.All()) records.UpdateItem(record);
    });
  });
}

// What a failed action did to these tables never was.
static void ReadAgain(const std::set<std::string>& tables) {
  struct Undone {
    std::vector<std::any> records;  // windows may still show clothes of theirs
  };
  AllPlayerRecords::ForEach([&]<class S>(S& records) {
    using Record = typename S::RowType;
    if (!tables.contains(Record::kNames.table)) return;
    Run::Get<Undone>().records.emplace_back(records.GetAllData());
    for (auto& record : records.All()) {
      Record blank;  // it may have been new
      blank.id = record.id;
      record = std::move(blank);
    }
    records.InitItems();
    for (auto& record : records.All()) record.OnDeserealized();
  });
  if (PlayerHelper::Get().IsInited()) PlayerHelper::Get().Init();
  if (LevelHelper::Get().IsInited()) LevelHelper::Get().Init();
}

void InitUserStorages() {
  PlayerUserStorage::Get().InitItems();  // others look there for what it held in old versions
  AllPlayerRecords::ForEach([]<class S>(S& records) {
    if (!std::is_same_v<S, PlayerUserStorage>) records.InitItems();
  });
  DBHelper::OnWritesAgain().Subscribe(&Run::Get<Subscriber>(), WriteAll);
  DBHelper::OnUndone().Subscribe(&Run::Get<Subscriber>(), ReadAgain);
}
