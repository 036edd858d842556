#include "game/GameTables.h"

#include "game/AllGameTables.h"

void InitDeployStorages() {
  AllGameTables::ForEach([](AnyStorage& table) { table.InitItems(); });
}
