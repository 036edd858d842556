#include <doctest/doctest.h>

#include "engine/device/DeviceInfo.h"
#include "engine/device/Preferences.h"
#include "game/GiveRows.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"
#include "game/texts/LocalizationStorage.h"

TEST_CASE("texts are in the player's language, or else in English") {
  TestHome home;
  Give<LocalizationStorage>(R"([{"id":5,"localizations":["Level {0}","Уровень {0}",""]}])");
  CHECK(Utility::Translate(5, {"3"}) == "Level 3");
  Utility::language() = Languages::Russian;
  CHECK(Utility::Translate(5, {"3"}) == "Уровень 3");
  for (auto missing : {Languages::Espanol, Languages::Swedish}) {
    Utility::language() = missing;
    CHECK(Utility::Translate(5) == "Level {0}");
  }
  CHECK(Utility::Translate(6) == "");
  CHECK(home.Logged("Fail in translation ID = 6"));
}

TEST_CASE("the game speaks the device's language until the player chooses another") {
  for (auto [system, spoken] : {std::pair{"de", Languages::German},
                                {"fr-CA", Languages::French},
                                {"pt-BR", Languages::Espanol},
                                {"zh-CN", Languages::ChineseTraditional},
                                {"pl", Languages::English}}) {
    CAPTURE(system);
    TestHome home;
    DeviceInfo::Get().language = system;
    Utility::LoadSavedLanguageSetting();
    CHECK(Utility::language() == spoken);
    Preferences::Get().SetInt("lang", int(Languages::Malay));
    Utility::LoadSavedLanguageSetting();
    CHECK(Utility::language() == Languages::Malay);
  }
}

TEST_CASE("times are written with their two largest units") {
  Run run;
  for (auto [seconds, text] : {std::pair{-5, "0s"},
                               {59, "59s"},
                               {60, "1m"},
                               {61, "1m 1s"},
                               {3600, "1h "},
                               {3659, "1h "},
                               {3660, "1h 1m"},
                               {86400, "1d "},
                               {89999, "1d "},
                               {90000, "1d 1h"}}) {
    CHECK(Utility::GetLocalizeTime(seconds) == text);
  }
  Utility::language() = Languages::Turkish;
  CHECK(Utility::GetLocalizeTime(3660) == "1sa. 1dk.");
  CHECK(Utility::GetMinSecTime(59) == "0:59");
  CHECK(Utility::GetMinSecTime(125) == "2:05");
  CHECK(Utility::GetMinSecTime(3600) == "60:00");
}

TEST_CASE("the first colour of a number counts") {
  TestHome home;
  GiveDocument(home, "look/colours.json", R"({"items":[{"index":5,"color":[0,0.5,1,1],"comment":"sea"},
      {"index":5,"color":[1,1,1,1]}]})");
  auto& colours = ColorStorage::Get();
  CHECK(home.Logged("Have the same Color index 5"));
  CHECK(colours.GetColorById(5) == Colour{0, 0.5, 1, 1});
  CHECK(colours.GetColorById(999) == Colour{1, 235 / 255.f, 4 / 255.f, 1});
}
