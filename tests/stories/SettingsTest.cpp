#include <doctest/doctest.h>

#include "advertising/AdManager.h"
#include "engine/device/Browser.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Preferences.h"
#include "engine/input/BackKey.h"
#include "engine/input/Finger.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "game/money/PlayerHelper.h"
#include "game/player/UserServerId.h"
#include "game/texts/Localization.h"
#include "services/local/OutsideWorld.h"
#include "settings/ConsentButton.h"
#include "settings/SettingsWindow.h"
#include "sound/SoundsManager.h"
#include "stories/Player.h"

namespace {

void OpenSettings(Player& player) {
  SettingsWindow::ShowAsync(WindowPriority::FromClick, false).Forget();
  REQUIRE(player.WaitToSee("uidText"));
}

void CloseSettings(Player& player) {
  SettingsWindow::Get()->Hide();
  player.Wait(0.5);
}

void SetSlider(Player& player, const char* name, float share) {
  auto* slider = player.Find(name);
  const Vector2 from = PixelOf(*slider), half{slider->Size().x / 4, 0};  // a pixel is two units wide
  player.Drag(from, from + half * ((share - .5f) * 2.4f), 0.2);
}

}  // namespace

TEST_CASE("what is set for the device holds at once and stays") {
  Player player;
  auto Chosen = [](const char* name) { return Preferences::Get().GetInt(name); };
  auto Volume = [](const char* name) { return Preferences::Get().GetFloat(name); };
  OpenSettings(player);
  CHECK(Chosen("vibration_is_on") == 1);
  CHECK(Chosen("notification_is_on") == 1);
  CHECK(player.Sees("vibrationIsOnText"));

  REQUIRE(player.Tap("notifTransform"));
  CHECK_FALSE(SettingsWindow::IsOnNotifications());
  CHECK(player.Sees("_notificationIsOffText"));
  CHECK(Chosen("vibration_is_on") == 1);

  SetSlider(player, "soundVolume", 0);
  CHECK(Volume("sound_volume") == doctest::Approx(-80));
  CHECK(Volume("music_volume") == 0);
  SettingsWindow::Get()->Owner().FindBelow<Slider>()->value = .5f;
  CHECK(Volume("sound_volume") == doctest::Approx(-6.0206));

  REQUIRE(player.Tap("langTriangle"));
  CHECK(player.Sees("languages"));
  player.Look("story-settings-languages");
  Finger().Tap(ScreenRoot::Get().Pixels() * Vector2{.5f, .97f});  // beside the list
  player.Wait(0.2);
  CHECK_FALSE(player.Sees("languages"));
  REQUIRE(player.Tap("langTriangle"));
  BackKey::Get().Press();
  CHECK_FALSE(player.Sees("languages"));
  REQUIRE(player.Tap("langTriangle"));
  REQUIRE(player.Tap("languages.langName", 1));
  player.Wait(0.2);
  CHECK(Utility::language() == Languages::German);
  CHECK_FALSE(player.Sees("languages"));
  CHECK(player.Reads("title") == "Einstellungen");
  player.Look("story-settings-german");

  player.KillAndRestart();
  CHECK(Utility::language() == Languages::German);
  OpenSettings(player);
  CHECK(player.Sees("_notificationIsOffText"));
  CHECK(Volume("sound_volume") == doctest::Approx(-6.0206));
  player.Look("story-settings-again");
}

TEST_CASE("who has muted the game hears it again when he moves a slider") {
  Player player;
  Preferences::Get().SetInt(SoundsManager::IS_MUTED_KEY, 1);
  OpenSettings(player);
  CHECK(Preferences::Get().GetInt(SoundsManager::IS_MUTED_KEY) == 1);
  SetSlider(player, "musicVolume", 1);
  CHECK(Preferences::Get().GetInt(SoundsManager::IS_MUTED_KEY) == 0);
}

TEST_CASE("the player's id is shown in short and copied whole") {
  Player player;
  for (auto [id, shown] : {std::pair{"abcdefghij", "UID: abcdefghi..."}, {"abcdefghi", "UID: abcdefghi"}}) {
    SetUserServerId(id);
    OpenSettings(player);
    CHECK(player.Reads("uidText") == shown);
    REQUIRE(player.Tap("uidText"));
    CHECK(Clipboard::Get().Text() == id);
    player.Wait(0.5);
    player.Look("story-settings-copied");
    CloseSettings(player);
  }
}

TEST_CASE("the first visit to each of our pages brings gems, which come when the player is back") {
  Player player;
  auto& helper = PlayerHelper::Get();
  auto Gems = [&] { return helper.MyHardProperty().Get().count; };
  auto Withheld = [&] { return helper.MyHardWithholdProperty().Get().count; };
  OpenSettings(player);
  REQUIRE(player.Tap("facebookButton"));
  CHECK(Gems() == 2);
  CHECK(Withheld() == 2);
  CHECK(Browser::Get().LastOpened() == "https://example.com/news");
  REQUIRE(WaitFor([&] { return Withheld() == 0; }, 1 / 30.));
  player.Wait(1);
  CHECK(player.Sees("instagramButton.reward"));
  CHECK_FALSE(player.Sees("facebookButton.reward"));
  REQUIRE(player.Tap("facebookButton"));
  player.Wait(3);
  CHECK(Gems() == 2);
}

TEST_CASE("whoever changes his mind about personal advertising needn't start again") {
  Player player;
  auto offersVideos = [&] {
    player.Wait(10);
    return AdManager::Get().adIsAvailable();
  };
  CHECK(offersVideos());
  OpenSettings(player);
  auto* choices = SettingsWindow::Get()->Owner().FindBelow<ConsentButton>();
  for (bool agrees : {false, true}) {
    OutsideWorld::Get().agrees = agrees;
    REQUIRE(Tap(ElementOf(*choices)));
    CHECK(offersVideos() == agrees);
  }
}
