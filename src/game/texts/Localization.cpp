#include "game/texts/Localization.h"

#include <algorithm>
#include <map>
#include <string_view>

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/Preferences.h"
#include "game/texts/LocalizationStorage.h"

namespace {

struct PlayerLanguage {
  Languages language = Languages::English;
};

struct TimeUnits {
  const char *day, *hour, *minutes, *seconds;
};
struct LanguageTexts {
  const char* code;
  TimeUnits units;
};
constexpr LanguageTexts kLanguages[] = {
    {"en", {"d", "h", "m", "s"}},          {"ru", {"д", "ч", "м", "с"}},
    {"es-419", {"d", "h", "m", "s"}},      {"fr", {"j", "h", "m", "s"}},
    {"de", {"T", "Std.", "Min.", "Sek."}}, {"ko", {"일", "시간", "분", "초"}},
    {"ja", {"日", "時間", "分", "秒"}},    {"fr-CA", {"j", "h", "m", "s"}},
    {"nb", {"d", "t", "m", "s"}},          {"it", {"g", "h", "m", "s"}},
    {"tr", {"g.", "sa.", "dk.", "sn."}},   {"zh-Hant", {"天", "小時", "分", "秒"}},
    {"es", {"d", "h", "m", "s"}},          {"ms", {"h", "j", "m", "s"}},
    {"nl", {"d", "u", "m", "s"}},          {"sv", {"d", "h", "m", "s"}},
};

constexpr const char* kPreference = "lang";

Languages SystemLanguage() {
  using enum Languages;
  static const std::map<std::string_view, Languages> kLanguageOf{
      {"ru", Russian},   {"pt", Espanol},  {"fr", French},    {"de", German},
      {"ko", Korean},    {"ja", Japanese}, {"nb", Norwegian}, {"nn", Norwegian},
      {"no", Norwegian}, {"it", Italian},  {"tr", Turkish},   {"zh", ChineseTraditional},
      {"es", Spanish},   {"nl", Dutch},    {"sv", Swedish},
  };
  auto known = kLanguageOf.find(std::string_view(DeviceInfo::Get().language).substr(0, 2));
  return known == kLanguageOf.end() ? English : known->second;
}

const LanguageTexts& Texts() { return kLanguages[size_t(Utility::language())]; }
const TimeUnits& Units() { return Texts().units; }

}  // namespace

namespace Utility {

Languages& language() { return Run::Get<PlayerLanguage>().language; }
const char* LanguageCode() { return Texts().code; }

void LoadSavedLanguageSetting() {
  auto& preferences = Preferences::Get();
  if (!preferences.Has(kPreference)) preferences.SetInt(kPreference, int(SystemLanguage()));
  int saved = preferences.GetInt(kPreference);
  language() = size_t(saved) < std::size(kLanguages) ? Languages(saved) : Languages::English;
}

void ChooseLanguage(Languages chosen) {
  language() = chosen;
  Preferences::Get().SetInt(kPreference, int(chosen));
}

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
