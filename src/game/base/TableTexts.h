// Amounts and dates as the tables write them, whatever the device's language.
#pragma once
#include <optional>
#include <string_view>

namespace Utility {

// "250" or "1.5 c", where each letter stands for one thousandfold more than the one before. None for a text
// without a letter part that is no number.
std::optional<double> FromCurrency(std::string_view text);

// "yyyy-MM-dd HH:mm:ss" in UTC as seconds since 1970, or the last such second that an int holds. A malformed
// date is logged and reads as 0.
int UnixTimeFromText(std::string_view text);

}  // namespace Utility
