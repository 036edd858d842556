#include <doctest/doctest.h>

#include "developers/CheatWindow.h"
#include "engine/input/Touchable.h"
#include "engine/tasks/Application.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "events/TokenToHardExchangeWindow.h"
#include "events/progress/windows/ProgressEventRewardWindow.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/HeardQuests.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "stories/Player.h"
#include "tutorial/TutorialController.h"
#include "ui/loader/LoaderWindow.h"

namespace {

double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }

// A release hides the button from players.
void OpenCheats(Player& player) {
  if (CheatWindow::Get()) return;
#ifdef NDEBUG
  CHECK_FALSE(player.Tap("cheatButton"));
  CheatWindow::Show(WindowPriority::FromClick);
#else
  REQUIRE(player.Tap("cheatButton"));
#endif
  player.Wait(1);
}

// The button with that label, wherever the long list has it.
void Press(Player& player, std::string_view label) {
  OpenCheats(player);
  auto& window = ElementOf(*CheatWindow::Get());
  for (auto* element : FindElements(window, "label")) {
    bool isMeant = element->IsActiveInTree() && element->Find<Text>()->GetText() == label;
    if (!isMeant) continue;
    Touchable::Of(*element->ParentElement()).clicked.Raise(Touch());
    player.Wait(0.5);
    return;
  }
  FAIL("There is no button ", label);
}

int Chests(int id) { return PlayerUserStorage::Get().GetChestsInStockCount(id); }

}  // namespace

TEST_CASE("developers give themselves money, chests and clothes, and see what happens") {
  Player player;
  double gems = Gems();
  Press(player, "Gems 100");
  CHECK(Gems() == gems + 100);
  Press(player, "No gems");
  CHECK(Gems() == 0);
  Press(player, "No tickets");
  CHECK(PlayerHelper::Get().GetMyMoney(CurrencyType::AdTicket)->count == 0);

  Press(player, "Chests");
  player.Look("cheats-chests");
  int before = Chests(1);
  REQUIRE(player.Tap("slot"));
  CHECK(Chests(1) == before + 1);
  REQUIRE(player.Tap("chestWindow.closeButton"));

  Press(player, "Clothes");
  player.Look("cheats-clothes");
  REQUIRE(player.Tap("clothes.closeButton"));
  Press(player, "Give money");
  player.Look("cheats-money");
  auto* amount = player.Find("money.inputText");
  amount->Find<TextField>()->SetText(amount->Find<Text>()->GetText());  // as its hint says
  Press(player, "Thread");
  CHECK(PlayerHelper::Get().GetMyMoney(CurrencyType::SkinToken)->count == 1.5e6);
  REQUIRE(player.Tap("giveMoney.closeButton"));
  Press(player, "Time");
  player.Look("cheats-time");
  REQUIRE(player.Tap("time.closeButton"));
  Press(player, "Stations");
  player.Look("cheats-stations");
  for (auto* written : {"3", "x", ""}) {  // what is no number changes nothing
    player.Find("stage.inputText")->Find<TextField>()->SetText(written);
    Press(player, "Set stage");
    CHECK(ProgressEventUserStorage::Get().GetData().Stage() == 3);
  }
  player.Find("tokens.inputText")->Find<TextField>()->SetText("500");
  Press(player, "Set tokens");
  CHECK(PlayerHelper::Get().GetMyMoney(CurrencyType::EventToken)->count == 500);
  Press(player, "Exchange");
  player.Wait(1);
  player.Look("cheats-exchange");
  TokenToHardExchangeWindow::Get()->Hide();
  player.Wait(3);
  CHECK(Gems() > 0);
  Press(player, "Stage prizes");
  player.Wait(1);
  player.Look("cheats-stage-prizes");
  ProgressEventRewardWindow::Get()->Hide();
  player.Wait(1);
  REQUIRE(player.Tap("cheatProgressEventWindow.closeButton"));

  Press(player, "Show FPS");
  Press(player, "Show earned soft");
  player.Look("cheats-window");
  Press(player, "Включить бесконечные чаевые");
  player.Wait(1);
  player.Look("cheats-tips");
  CheatWindow::Get()->Hide();
  player.Wait(1);
  LevelHelper::Get().AddMoney(1500);
  CHECK(player.Reads("softText") == "Soft earned: 1.5a");
  CHECK(player.Sees("fpsText"));
  player.Look("cheats-counters");
  Press(player, "Hide FPS");
  CHECK_FALSE(player.Sees("fpsText"));
}

TEST_CASE("a restaurant is complete at a tap, and stays so") {
  Player player;
  Press(player, "No lessons");
  CHECK(TutorialController::Get()->IsTutorialCompleted());
  Press(player, "All upgrades");
  {
    HeardQuests quests(0);
    Press(player, "All dishes");
    CHECK(quests.Take().contains(fmt::format("UpgradeBench {}\n", LevelHelper::Get().GetMaxBenchLevel())));
    for (int type = 1; !NameOf(QuestType(type)).empty(); ++type) QuestUserStorage::Get().RemoveItem(-type);
  }
  CHECK(LevelController::IsLevelComplete());
  REQUIRE(player.WaitToSee("toNextButton"));
  player.Look("cheats-complete");
  player.KillAndRestart();
  CHECK(LevelController::IsLevelComplete());

  Press(player, "Choose level");
  player.Look("cheats-levels");
  REQUIRE(player.Tap("_buttonTemplate", 2));
  REQUIRE(WaitFor([] { return RunningLevel::Get().Id() == 3 && !LoaderWindow::Get(); }, 1 / 30.));
}

TEST_CASE("whoever is wiped begins as a new player, whatever the backend has kept") {
  Player player;
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 777, "gift");
  player.Wait(90);  // the backend has it
  Press(player, "Wipe this player");
  REQUIRE(WaitFor([] { return Application::Get().IsQuitting(); }, 1 / 30.));
  player.Kill();
  player.Start();
  REQUIRE(player.WaitToSee("accept"));  // the terms, as at a first start
  player.WaitForStart();
  CHECK(Gems() < 777);
}
