// The chests that the player owns. ChestOpening.h tells what comes out of them.
#pragma once

struct ChestData;

namespace ChestHelper {

// In stock they wait until they are opened. A chest that belongs to a line joins as the level reached there.
void AddChest(int id, int count, bool replaceChestIfNeeded);
// A line goes on to its next level after so many openings. Answers the level that it has reached.
const ChestData* GetLastChestIndex(const ChestData* chest, bool replaceChestIfNeeded);
bool BelongsToLine(const ChestData& chest);  // others have no levels to tell of

}  // namespace ChestHelper
