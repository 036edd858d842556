#include "data/tables/Localization.h"

#include <algorithm>

#include <fmt/format.h>

#include "data/tables/LocalizationStorage.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace {

struct PlayerLanguage {
  Languages language = Languages::English;
};

struct TimeUnits {
  const char *day, *hour, *minutes, *seconds;
};
constexpr TimeUnits kTimeUnits[] = {
    {"d", "h", "m", "s"}, {"д", "ч", "м", "с"},     {"d", "h", "m", "s"},        {"j", "h", "m", "s"},
    {"T", "S", "M", "S"}, {"일", "시", "분", "초"}, {"日", "時", "分", "秒"},    {"j", "h", "m", "s"},
    {"d", "t", "m", "s"}, {"d", "h", "m", "s"},     {"g.", "sa.", "dk.", "sn."}, {"天", "時", "分", "秒"},
    {"d", "h", "m", "s"}, {"h", "j", "m", "s"},     {"d", "u", "m", "s"},        {"d", "h", "m", "s"},
};
const TimeUnits& Units() { return kTimeUnits[size_t(Utility::language())]; }

}  // namespace

namespace Utility {

Languages& language() { return Run::Get<PlayerLanguage>().language; }

std::string Translate(int textId) {
  auto* row = LocalizationStorage::Get().GetObjectByID(textId);
  if (!row) {
    Log::Error("Fail in translation ID = {}", textId);
    return "";
  }
  auto& texts = row->localizations;
  size_t own = size_t(language());
  return own < texts.size() && !texts[own].empty() ? texts[own] : texts.at(0);
}
std::string Translate(int textId, const std::vector<std::string>& values) {
  return Compose(Translate(textId), values);
}

const char* localizedDay() { return Units().day; }
const char* localizedHour() { return Units().hour; }
const char* localizedMinutes() { return Units().minutes; }
const char* localizedSeconds() { return Units().seconds; }

// Whole days and hours end with a blank, on which the game's texts rely.
std::string GetLocalizeTime(int time) {
  time = std::max(time, 0);
  int days = time / 86400, hours = time / 3600 % 24, minutes = time / 60 % 60, seconds = time % 60;
  auto& units = Units();
  if (days && !hours) return fmt::format("{}{} ", days, units.day);
  if (days) return fmt::format("{}{} {}{}", days, units.day, hours, units.hour);
  if (hours && !minutes) return fmt::format("{}{} ", hours, units.hour);
  if (hours) return fmt::format("{}{} {}{}", hours, units.hour, minutes, units.minutes);
  if (minutes && seconds) return fmt::format("{}{} {}{}", minutes, units.minutes, seconds, units.seconds);
  return minutes ? fmt::format("{}{}", minutes, units.minutes) : fmt::format("{}{}", seconds, units.seconds);
}

std::string GetMinSecTime(int seconds) { return fmt::format("{}:{:02}", seconds / 60, seconds % 60); }

float ToMb(int64_t bytes) { return float(double(bytes) / (1 << 20)); }

}  // namespace Utility
