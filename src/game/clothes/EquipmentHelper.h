// What a garment is worth, what it costs to better it, and how it looks. EquipmentUserDataElement tells
// whether it can be merged.
#pragma once
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/content/Sprite.h"
#include "game/clothes/EquipmentBonusStorage.h"
#include "game/clothes/EquipmentUserStorage.h"

namespace EquipmentHelper {

using Item = EquipmentUserDataElement;
using Bonuses = std::vector<const EquipmentBonusData*>;

// In percent of the level's revenue
int GetItemRevenue(const Item* item);  // doubled by its bonus; 0 for none
int GetWornRevenue();                  // of all that is worn
int GetRevenue(int lvl, int grade);    // without the bonus, as windows show it
int GetMinBonusNextGrade(const Item& item);

// What all that is worn adds to a thing of that type: 0.1 is ten percent.
double GetWornBonus(EquipmentBonusTypes type);
double GetUpgradeDiscountedPrice(double price);  // what an upgrade of the level costs then

// -1: it can't be bettered that way
double GetLvlUpCost(const Item& item);
double GetFastUpgradePrice(const Item& item);
double GetFullLvlUpPrice(const Item& item);  // all that its levels have cost
int GetXpFromEquipment(const Item* item);    // all that it has taken in

// A garment has four bonuses, which open at certain grades.
Bonuses GetEquipmentBonuses(const Item& item);  // the open ones
Bonuses GetEquipmentBonuses(int equipId);
const EquipmentBonusData* GetNextGradeBonus(int equipId, int grade);  // that opens at the next grade, or null

int GetEquipCount();  // without the clothes of events
bool NeedPin();       // something can be merged, or is better than what is worn

// The addresses of what shows it, and colours by its grade. They throw where the table lacks a look.
int GetClotheViewIndex(int id, int grade);
const std::string& GetEquipmentIcon(int id, int grade);
const std::string& GetEquipmentPrefab(const Item& item);
SpriteRef GetEquipmentSlotSprite(int id);
int GetClotheIndex(int id);
int GetClotheName(int id);
Colour GetEquipmentOutlineColor(int grade);
Colour GetEquipmentBackgroundColor(int grade);
int GetPlusLvlByGrade(int grade);  // the number after the grade's plus; -1: there is none

}  // namespace EquipmentHelper
