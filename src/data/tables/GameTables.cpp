#include "data/tables/GameTables.h"

#include "data/tables/AllGameTables.h"

void InitDeployStorages() {
  AllGameTables::ForEach([](AnyStorage& table) { table.InitItems(); });
}
