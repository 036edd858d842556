#include "engine/base/Numbers.h"

#include <charconv>
#include <cmath>

#include <fmt/core.h>

double RoundHalfToEven(double value) { return std::nearbyint(value); }  // the rounding mode is never changed
double RoundHalfAwayFromZero(double value) { return std::round(value); }

std::string NumberText(double value, int mostDecimals) {
  double scale = std::pow(10, mostDecimals);
  double rounded = std::abs(value) < 1e15 ? RoundHalfAwayFromZero(value * scale) / scale : value;
  std::string text = fmt::format("{:.{}f}", rounded, mostDecimals);
  if (mostDecimals > 0) {
    text.erase(text.find_last_not_of('0') + 1);
    if (text.back() == '.') text.pop_back();
  }
  return text == "-0" ? "0" : text;
}

std::optional<double> ParseNumber(std::string_view text) {
  if (text.starts_with('+')) text.remove_prefix(1);
  double value = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size() || text.empty()) return std::nullopt;
  return value;
}
