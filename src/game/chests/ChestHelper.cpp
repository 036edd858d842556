#include "game/chests/ChestHelper.h"

#include "game/chests/ChestStorage.h"
#include "game/player/PlayerUserStorage.h"

void ChestHelper::AddChest(int id, int count, bool replaceChestIfNeeded) {
  auto* chest = ChestStorage::Get().GetObjectByID(id, replaceChestIfNeeded);
  if (!chest || count <= 0) return;
  int reached = GetLastChestIndex(chest, false)->id;
  DBHelper::AllOrNothing([&] {
    for (int i = 0; i < count; ++i) PlayerUserStorage::Get().AddChestInStock(reached, replaceChestIfNeeded);
  });
}

const ChestData* ChestHelper::GetLastChestIndex(const ChestData* chest, bool replaceChestIfNeeded) {
  auto* reached = chest;
  auto isOver = [](auto& level) {
    return PlayerUserStorage::Get().GetChestOpenCount(level.id) >= level.upgradeCount;
  };
  while (reached->nextLevelId > 0 && isOver(*reached)) {
    auto* next = ChestStorage::Get().GetObjectByID(reached->nextLevelId, replaceChestIfNeeded);
    if (!next || next == chest) return chest;  // a line in a circle stays where it is
    reached = next;
  }
  return reached;
}

bool ChestHelper::BelongsToLine(const ChestData& chest) { return chest.nextLevelId > 0 || chest.level > 1; }
