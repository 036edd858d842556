#include "data/player/PlayerRecords.h"

#include "data/player/AllPlayerRecords.h"

void InitUserStorages() {
  AllPlayerRecords::ForEach([](AnyStorage& records) { records.InitItems(); });
}
