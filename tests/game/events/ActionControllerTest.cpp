#include "game/GiveRows.h"
#include "game/PlayEvent.h"
#include "game/events/ActionController.h"
#include "game/money/PlayerHelper.h"
#include "level/TestRestaurant.h"
#include "quests/LevelQuestEvents.h"

namespace {

// Three tasks: bench 11 to level 3, all to level 5, bench 12 to level 8. Each gives gems, a thousand more to
// those with the premium.
struct InAction {
  InAction() : restaurant(1, false) {
    PlayerHelper::Get().Init();
    LevelQuestEvents::Get();
    PlayEvent(EEventType::StoryMode);
    PlayerUserStorage::Get().GetData().eventLevel = 1;
    CityStorage::Get().RowToChange(900)->actionId = 7;
    Give<ActionStorage>(R"([{"id":7,"quests":[73,71,72],"premSlotId":200,"name":5}])");
    Give<ActionQuestStorage>(R"([
        {"id":71,"sort":1,"benchId":11,"lvl":3,"shopKitElementDefault":{"rewardType":1,"count":1},
         "shopKitElementPrem":{"rewardType":1,"count":1001}},
        {"id":72,"sort":2,"benchId":-1,"lvl":5,"shopKitElementDefault":{"rewardType":1,"count":10},
         "shopKitElementPrem":{"rewardType":1,"count":1010}},
        {"id":73,"sort":3,"benchId":12,"lvl":8,"shopKitElementDefault":{"rewardType":1,"count":100},
         "shopKitElementPrem":{"rewardType":1,"count":1100}}])");
    start = Gems();
  }
  double Gems() { return PlayerHelper::Get().MyHardProperty().Get().ToPower(0); }
  double Won() { return std::exchange(start, Gems()) * -1 + Gems(); }

  TestRestaurant restaurant;
  ActionController& action = ActionController::Get();
  double start = 0;
};

}  // namespace

TEST_CASE("tasks of an action follow one another, several at once if they are done") {
  InAction game;
  for (int bench : {1, 2}) game.restaurant.Build(bench, 5);
  CHECK(game.action.CurrentQuestIndex() == 0);
  game.restaurant.Build(0, 3);
  CHECK(game.Won() == 1);
  CHECK(game.action.IsQuestCompleted(71) == true);
  CHECK(game.action.IsQuestCompleted(72) == false);
  CHECK(game.action.NextPrize()->count == 10);

  game.restaurant.Build(1, 8);
  CHECK(game.Won() == 0);
  game.restaurant.Build(0, 5);
  CHECK(game.Won() == 110);
  CHECK(game.action.currentQuest() == nullptr);
  CHECK(game.action.NextPrize()->count == 1100);
}

TEST_CASE("the premium brings the better prizes, also of tasks that are done") {
  InAction game;
  game.restaurant.Build(0, 3);
  CHECK(game.Won() == 1);
  game.action.BuyPrem();
  CHECK(game.Won() == 1001);
  CHECK(game.action.NextPrize()->count == 1010);
  for (int bench : {0, 1, 2}) game.restaurant.Build(bench, 5);
  CHECK(game.Won() == 1020);
  auto prizes = game.action.PrizesOf(7, 2);
  REQUIRE(prizes.size() == 1);
  CHECK(prizes[0].count == 1 + 1001 + 10 + 1010);
}

TEST_CASE("benches of another city count for no action") {
  InAction game;
  LevelIsInEventState::Set(false);
  game.restaurant.Build(0, 5);
  CHECK(game.Won() == 0);
  CHECK(game.action.CurrentQuestIndex() == 0);
}
