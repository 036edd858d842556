// How much more the player earns now than a bare restaurant would, and how much is good for this one.
#pragma once
#include <string>

namespace IncomeBoost {

double Total();  // with two decimals: 2.5
std::string TotalText();
int DesiredPercent();
bool IsEnough();

}  // namespace IncomeBoost
