// Better clothes for money, or for other clothes. Each exchange is written as a whole or not at all.
#pragma once
#include "equipment/clothes/WearController.h"
#include "game/base/Currency.h"
#include "game/clothes/EquipmentGradeStorage.h"

namespace ClothesExchange {

using WearController::Item, WearController::Clothes;

// With experience, levels are not for sale. Otherwise they cost gems, in story events the event's tokens, and
// are paid back when they are lost.
bool HasExperience();
CurrencyType LevelCurrency();
bool TryLvlUp(Item& item);
void ResetLvl(Item& item);
bool TryUpgradeToGrade(Item& item, int grade);  // for gems; it begins at the first level there

// Merging: the others go into the first, which comes to the next grade.
EquipmentGradeData::Progress PreviewMerge(const Clothes& items);
void Merge(const Clothes& items);
void Join(const Clothes& items, bool sendStat);  // the same, but pays nothing back

// Feeding: clothes become experience of another one.
int GetFeedXp(const Clothes& eaten);
EquipmentGradeData::Progress PreviewFeeding(const Item& target, const Clothes& eaten);
void Feed(Item& target, const Clothes& eaten);

// Levels that were bought are paid back in gems, for all clothes but those of events. Answers how much.
double RefundAllLevels();

}  // namespace ClothesExchange
