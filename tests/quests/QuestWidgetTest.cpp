#include "HeardAnalytics.h"
#include "engine/base/Time.h"
#include "equipment/TestWindows.h"
#include "game/RunSeason.h"
#include "game/events/AnimalUserStorage.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "game/quests/QuestPoolStorage.h"
#include "game/quests/QuestUserStorage.h"
#include "hud/bubbles/BenchUpgradeBubble.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/ClickManager.h"
#include "level/benches/BenchTable.h"
#include "quests/Quest.h"
#include "quests/QuestHelp.h"
#include "quests/QuestWidget.h"
#include "settings/SettingsWindow.h"
#include "shop/window/ShopWindow.h"

using enum QuestType;

namespace {

// Two tips, then an order; then nothing is left, which is a quest without a reward.
struct Quests : TestWindows {
  Quests() : TestWindows(2) {
    Give<QuestStorage>(R"([
        {"id":1,"type":6,"value":2,"reward":{"rewardType":1,"count":3}},
        {"id":2,"type":3,"value":1,"reward":{"rewardType":1}}])");
    Give<QuestPoolStorage>(R"([{"id":1,"quests":[1,2]}])");
    LevelStorage::Get().RowToChange(2)->questPools = {1};
    widget.Init();
  }
  static void Do(QuestType what) { QuestController::Get().RegisterEvent(what); }

  QuestWidget& widget = *QuestWidget::Get();
};

}  // namespace

TEST_CASE("a line of quests ends by itself; each is reported by its place in it") {
  std::string heard;
  Quests quests;
  Services::Get().analytics = std::make_unique<HeardAnalytics>(heard);
  auto hasHeard = [&](const char* text) { return heard.find(text) != std::string::npos; };
  for (int i = 0; i < 2; ++i) quests.Do(TakeTips);
  double gems = quests.Gems();
  quests.widget.Panel().Click();
  CHECK(quests.Gems() == gems + 3);
  CHECK(hasHeard("index=1"));
  CHECK_FALSE(quests.widget.IsInactive());

  quests.Do(ExecuteOrders);
  CHECK(hasHeard("index=2"));
  CHECK(QuestUserStorage::Get().GetDataOrCreateNew(2, false)->rewardReceived);
  CHECK(quests.widget.IsInactive());
}

TEST_CASE("few windows leave the quest in sight; the others give it back") {
  Quests quests;
  SettingsWindow::ShowAsync(WindowPriority::FromClick, false).Forget();
  quests.Opened<SettingsWindow>();
  CHECK_FALSE(quests.widget.IsInactive());
  for (int i = 0; i < 2; ++i) quests.Do(TakeTips);
  CHECK(quests.Reads("description") == "");  // the quest itself can be seen
  quests.TapOn<SettingsWindow>("closeButton");
  REQUIRE(WaitFor([] { return !SettingsWindow::Get(); }, 0.05));
  ShopWindow::Show();
  quests.Opened<ShopWindow>();
  CHECK(quests.widget.IsInactive());
  quests.TapOn<ShopWindow>("closeButton");
  REQUIRE(WaitFor([] { return !ShopWindow::Get(); }, 0.05));
  CHECK_FALSE(quests.widget.IsInactive());
}

TEST_CASE("while a seasonal event runs, a quest also brings its tokens") {
  Quests quests;
  Time::DriveByHand(1'767'225'600);
  RunSeason({});
  auto& event = *SecondaryEventsScheduleController::Get().FutureEvents().front();
  auto readsAt = [&](int time) {
    Time::DriveByHand(time);
    quests.Wait(1.1);
    return quests.Reads("bonusRewardCount");
  };
  CHECK(readsAt(event.StartTime() - 60) == "");
  CHECK(readsAt(event.StartTime()) == "x2");
  CHECK(readsAt(event.EndTime() + 1) == "");
}

TEST_CASE("the tokens that a quest promises come with its reward") {
  Quests quests;
  RunSeason({1});
  for (int i = 0; i < 2; ++i) quests.Do(TakeTips);
  quests.widget.Panel().Click();
  CHECK(AnimalUserStorage::Get().GetDataOrCreateNew(1, true)->foodCount == 2);
}

TEST_CASE("a quest leads to its bench from anywhere, and the whole bubble is seen") {
  constexpr float kHud = 170;
  Quests quests;
  Give<QuestStorage>(R"([{"id":1,"type":4,"index":0,"value":5}])");
  quests.Build(0, 2);
  auto& camera = *ClickManager::Get();
  auto& limits = quests.manager->scene->Plan().camera;
  for (auto [from, frame] : {std::pair(limits.back, 0.02), {limits.front, 0.02}, {limits.front, 0.15}}) {
    CAPTURE(from);
    CAPTURE(frame);
    BubbleLayerController::Get()->HideBenchUpgradeBubble();
    camera.TryMoveCameraToObject(Vector3{0, 0, from});
    quests.Wait(2);
    QuestHelp::LeadTo(Quest(*QuestStorage::Get().GetObjectByID(1)));
    quests.Wait(2, frame);
    auto& bubble = *quests.Root().FindBelow<BenchUpgradeBubble>();
    CHECK(ElementOf(bubble).ToCanvas({}).y >= kHud);
    CHECK(camera.IsSeen(quests.manager->benches[0]->tables.front()->top));
  }
}
