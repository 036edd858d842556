#include <doctest/doctest.h>

#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "engine/ui/Text.h"
#include "game/GiveRows.h"
#include "game/texts/Localization.h"
#include "game/texts/LocalizationStorage.h"
#include "ui/LocaliztionLabel.h"

TEST_CASE("labels follow the player's language, also while they are hidden") {
  TestHome home;
  GiveDocument(home, "Data/Tables/Localizations",
               R"({"Items":[{"id":5,"localizations":["Loads","Загрузка"]}]})");
  LocalizationStorage::Get().InitItems();
  Templates::Get().Add("window", "text title \"Loading @5\"");
  auto* window = Templates::Get().Create("window", ScreenRoot::Get());
  REQUIRE(window);
  auto& shown = window->Find<Text>()->GetText();
  CHECK(shown == "Loads");
  window->SetActive(false);
  Utility::language() = Languages::Russian;
  LocaliztionLabel::SwitchLang();
  CHECK(shown == "Загрузка");

  // A class can have more to say.
  auto* other = Templates::Get().Create("window", ScreenRoot::Get());
  other->SetActive(false);
  other->Find<Text>()->SetText("3 of 5");
  other->SetActive(true);
  Loop::Frame(0.1);
  CHECK(other->Find<Text>()->GetText() == "3 of 5");
}
