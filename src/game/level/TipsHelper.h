// What guests leave on a table.
#pragma once
#include <string>

#include "game/base/Currency.h"

namespace TipsHelper {

CurrencyType GetTipsCurrency();

double GetTipsValue();  // of one tip
const std::string& GetTipsPrefab();

}  // namespace TipsHelper
