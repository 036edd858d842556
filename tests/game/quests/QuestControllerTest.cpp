#include "game/events/progress/ProgressEventManagerStorage.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/quests/HeardQuests.h"
#include "game/quests/QuestController.h"

using enum QuestType;

namespace {

struct Happened {
  QuestType type;
  int index;
  double value;
};

// How far the player is with that quest afterwards, and at the next start.
double Progress(QuestType type, int index, const std::vector<Happened>& events) {
  HeardQuests quests(index);
  for (auto& one : events) QuestController::Get().RegisterEvent(one.type, one.index, one.value);
  QuestUserStorage::Get().InitItems();
  return QuestUserStorage::Get().GetDataOrCreateNew(-int(type), false)->value;
}

}  // namespace

TEST_CASE("quests add up what the player does, but know a level by its last") {
  struct Case {
    QuestType type;
    int index;
    std::vector<Happened> events;
    double progress;
  };
  for (auto& [type, index, events, progress] : std::vector<Case>{
           {GetSoft, 0, {{GetSoft, 0, 600}, {GetSoft, 0, 600}}, 1200},
           {UpgradeBenchToLevel, 2, {{UpgradeBenchToLevel, 2, 7}, {UpgradeBenchToLevel, 2, 5}}, 5},
           {UpgradeManager, 6, {{UpgradeManager, 6, 2}, {UpgradeManager, 6, 3}}, 3},
           {SellGoodsOfBench, 2, {{SellGoodsOfBench, 3, 1}, {UpgradeBench, 2, 1}}, 0},
           {SellGoodsOfBench, -1, {{SellGoodsOfBench, 3, 1}, {SellGoodsOfBench, 2, 1}}, 2},
       }) {
    TestHome home;
    CAPTURE(NameOf(type));
    CHECK(Progress(type, index, events) == progress);
  }
}

TEST_CASE("a quest for all managers is not done by one") {
  TestHome home;
  ProgressEventManagerUserStorage::Get().InitItems();
  Give<ProgressEventManagerStorage>(
      R"([{"id":1,"maxLevel":2,"automatedLevel":2},{"id":2,"maxLevel":3,"automatedLevel":2},
          {"id":3,"maxLevel":1,"automatedLevel":-1}])");
  auto manager = [](int id) { return ProgressEventManagerUserStorage::Get().GetById(id); };
  auto progress = [](QuestType type) { return Progress(type, -1, {{type, 1, 1}}); };
  manager(1)->SetLevel(2);
  manager(1)->SetIsAutomated(true);
  manager(3)->SetLevel(1);
  CHECK(progress(UpgradeManager) == 0);
  CHECK(progress(AutomateManager) == 0);
  manager(2)->SetLevel(3);
  manager(2)->SetIsAutomated(true);
  CHECK(progress(UpgradeManager) == 1);
  CHECK(progress(AutomateManager) == 1);  // the third can't be
}

TEST_CASE("only quests that are seen count, and none that was forgotten") {
  TestHome home;
  {
    HeardQuests gone;
  }
  auto& records = QuestUserStorage::Get();
  QuestController::Get().RegisterEvent(TakeTips);
  CHECK(records.GetDataOrCreateNew(-int(TakeTips), false)->value == 0);

  HeardQuests quests;
  records.RemoveItem(-int(TakeTips));
  QuestController::Get().RegisterEvent(TakeTips);
  CHECK_FALSE(records.GetDataOrCreateNew(-int(TakeTips), false));
  CHECK(quests.Take() == "");
}
