#include "engine/ui/Templates.h"
#include "equipment/TestWindows.h"
#include "game/GiveRows.h"
#include "game/quests/QuestPoolStorage.h"
#include "quests/ThreeQuestsWidget.h"

namespace {

const QuestUserData& Record(int quest) { return *QuestUserStorage::Get().GetDataOrCreateNew(quest, false); }

// The panels that are shown: "1 3".
std::string Shown(const Element& widget) {
  std::string shown;
  for (size_t i = 0; i < widget.Children().size(); ++i) {
    if (widget.Children()[i]->IsActive()) shown += std::to_string(i + 1) + " ";
  }
  return shown;
}

}  // namespace

TEST_CASE("each line of an event's quests goes on by itself, and passes over what is long done") {
  TestWindows game;
  Give<QuestStorage>(R"([
      {"id":11,"type":6,"value":2,"reward":{"rewardType":1,"count":3}},
      {"id":12,"type":4,"index":1,"value":4,"reward":{"rewardType":1,"count":100}},
      {"id":13,"type":3,"value":5,"reward":{"rewardType":1,"count":1}},
      {"id":21,"type":6,"value":9,"reward":{"rewardType":1,"count":1}},
      {"id":31,"type":6,"value":9,"reward":{"rewardType":1,"count":1}}])");
  Give<QuestPoolStorage>(R"([{"id":1,"quests":[11,12,13]},{"id":2,"quests":[21]},{"id":3,"quests":[31]}])");
  LevelStorage::Get().RowToChange(1)->questPools = {1, 2, 3};
  QuestUserStorage::Get().GetDataOrCreateNew(21, true)->rewardReceived = true;  // and its goal isn't reached
  game.Build(1, 4);

  auto& widget = *Templates::Get().Create<ThreeQuestsWidget>("threeQuestsWidget", game.Root());
  auto& panels = ElementOf(widget);
  widget.Init();
  CHECK(Shown(panels) == "1 3 ");
  CHECK_FALSE(widget.GetCompletedQuestButton());

  for (int i = 0; i < 2; ++i) QuestController::Get().RegisterEvent(QuestType::TakeTips);
  CHECK(Record(31).value == 2);
  auto* done = widget.GetCompletedQuestButton();
  REQUIRE(done);
  double gems = game.Gems();
  game.Wait(0.1);
  game.TapOn(ElementOf(*done));
  CHECK(game.Gems() == gems + 3);
  CHECK(Record(12).rewardReceived);  // without a reward
  CHECK(done->Current().Data().id == 13);

  for (int i = 0; i < 5; ++i) QuestController::Get().RegisterEvent(QuestType::ExecuteOrders);
  game.TapOn(ElementOf(*done));  // the second tap on the one before
  CHECK(game.Gems() == gems + 3);
  game.Wait(1);
  game.TapOn(ElementOf(*done));
  CHECK(game.Gems() == gems + 4);
  CHECK(Shown(panels) == "3 ");
}
