// Rounding by name and number texts that do not depend on the device's language.
#pragma once
#include <optional>
#include <string>
#include <string_view>

double RoundHalfToEven(double value);
double RoundHalfAwayFromZero(double value);

// At most that many decimals, no zeros or point at the end: 1.5, 2, 0.25.
std::string NumberText(double value, int mostDecimals);
// The whole text as a number with a decimal point; none where it is something else.
std::optional<double> ParseNumber(std::string_view text);
