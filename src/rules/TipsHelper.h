// What guests leave on a table.
#pragma once
#include <string>

namespace TipsHelper {

double GetTipsValue();  // of one tip: soft money, or tokens during a story event
const std::string& GetTipsPrefab();

}  // namespace TipsHelper
