#include "game/base/TableTexts.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <limits>
#include <string>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"

namespace Utility {

std::optional<double> FromCurrency(std::string_view text) {
  if (auto number = ParseNumber(text)) return number;
  auto parts = Split(text, ' ');
  if (parts.size() < 2) return std::nullopt;
  double number = ParseNumber(parts[0]).value_or(0);
  for (char letter : parts[1]) {
    if (letter >= 'a' && letter <= 'z') return number * std::pow(1000, letter - 'a' + 1);
  }
  return number;
}

int UnixTimeFromText(std::string_view text) {
  bool fits = std::ranges::equal(text, std::string_view("0000-00-00 00:00:00"), [](char given, char form) {
    return form == '0' ? given >= '0' && given <= '9' : given == form;
  });
  if (fits) {
    using namespace std::chrono;
    auto number = [&](size_t at, size_t digits) { return std::stoi(std::string(text.substr(at, digits))); };
    year_month_day date{year(number(0, 4)), month(unsigned(number(5, 2))), day(unsigned(number(8, 2)))};
    int hour = number(11, 2), minute = number(14, 2), second = number(17, 2);
    if (date.ok() && hour < 24 && minute < 60 && second < 60) {
      auto midnight = sys_seconds(sys_days(date)).time_since_epoch().count();
      int64_t time = midnight + hour * 3600 + minute * 60 + second;
      return int(std::clamp<int64_t>(time, 0, std::numeric_limits<int>::max()));
    }
  }
  Log::Error("'{}' is no date like 2027-01-19 08:00:00", text);
  return 0;
}

}  // namespace Utility
