// What the player reads, in his language.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

enum class Languages {
  English,
  Russian,
  Espanol,
  French,
  German,
  Korean,
  Japanese,
  FrenchCanada,
  Norwegian,
  Italian,
  Turkish,
  ChineseTraditional,
  Spanish,
  Malay,
  Dutch,
  Swedish,
};

namespace Utility {

Languages& language();
const char* LanguageCode();       // "de", "zh-Hant"
void LoadSavedLanguageSetting();  // the one that he chose, or else the device's
void ChooseLanguage(Languages chosen);

// The text with that id of LocalizationStorage; English where the player's language has none, empty where
// there is no such text.
std::string Translate(int textId);
std::string Translate(int textId, const std::vector<std::string>& values);  // for {0}, {1}, ... in the text

std::string GetLocalizeTime(int seconds);  // "5m 7s", with its two largest units
std::string GetMinSecTime(int seconds);    // "2:05"
// The letters that stand for the units.
const char* localizedDay();
const char* localizedHour();
const char* localizedMinutes();
const char* localizedSeconds();

float ToMb(int64_t bytes);

}  // namespace Utility
