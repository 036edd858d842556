#include "data/tables/GameTables.h"

#include "data/tables/AllGameTables.h"

void InitDeployStorages() {
  AllGameTables::ForEach([](auto& storage) { storage.InitItems(); });
}
