// Relics are cards that the player levels up. Each type betters one number of the game.
#pragma once
#include <string>
#include <vector>

#include "game/relics/RelicStorage.h"

namespace RelicHelper {

std::vector<const RelicData*> GetInOrder();  // as they are unlocked; each has a record from then on
int GetLevel(const RelicData& relic);        // 0: the player doesn't own it
double GetValue(RelicType relicType);        // -1: the player doesn't own it
std::string GetRelicValueText(const RelicData& relic);
std::string GetRelicValueTextWithNextLevel(const RelicData& relic);
const char* GetDelimiter(RelicType relicType);  // what stands after the value

// Relics are bought one after the other, unless the player has the alternative ones.
const RelicData* GetPrevRelicData(const RelicData& relic);
double GetCurrentRelicPrice(const RelicData& relic);  // in hard currency; -1: another one comes first
bool CanUpgrade(const RelicData& relic);
bool CanBuyUpgrade(const RelicData& relic);  // and has the gems for it
bool CanBuyAnyUpgrade();
void Upgrade(const RelicData& relic);  // the price is paid already

// A relic's own window sells its next level, whichever relic that is.
double GetLevelPrice(const RelicData& relic);
bool TryBuyLevel(const RelicData& relic);  // false: the gems are missing, or it is as strong as it gets

}  // namespace RelicHelper
