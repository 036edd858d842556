// Relics are cards that the player levels up. Each type betters one number of the game.
#pragma once
#include <string>

#include "data/tables/RelicStorage.h"

namespace RelicHelper {

double GetValue(RelicType relicType);  // -1: the player doesn't own it
std::string GetRelicValueText(const RelicData& relic);
std::string GetRelicValueTextWithNextLevel(const RelicData& relic);
const char* GetDelimiter(RelicType relicType);  // what stands after the value

// Relics are bought one after the other, unless the player has the alternative ones.
RelicData* GetPrevRelicData(const RelicData& relic);
double GetCurrentRelicPrice(const RelicData& relic);  // in hard currency; -1: another one comes first
bool CanUpgrade(const RelicData& relic);
void Upgrade(const RelicData& relic);  // the price is paid already

}  // namespace RelicHelper
