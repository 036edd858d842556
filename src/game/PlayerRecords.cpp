#include "game/PlayerRecords.h"

#include "game/AllPlayerRecords.h"
#include "storage/WritesAgain.h"

static void WriteAll() {
  DBHelper::AllOrNothing([] {
    AllPlayerRecords::ForEach([](auto& records) {
      for (auto& record : records.All()) records.UpdateItem(record);
    });
  });
}

void InitUserStorages() {
  PlayerUserStorage::Get().InitItems();  // others look there for what it held in old versions
  AllPlayerRecords::ForEach([]<class S>(S& records) {
    if (!std::is_same_v<S, PlayerUserStorage>) records.InitItems();
  });
  DBHelper::OnWritesAgain().Subscribe(&Run::Get<Subscriber>(), WriteAll);
}
