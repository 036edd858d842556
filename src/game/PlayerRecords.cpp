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
  AllPlayerRecords::ForEach([](AnyStorage& records) { records.InitItems(); });
  DBHelper::OnWritesAgain().Subscribe(&Run::Get<Subscriber>(), WriteAll);
}
