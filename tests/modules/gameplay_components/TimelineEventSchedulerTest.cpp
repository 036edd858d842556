#include <optional>
#include <stdexcept>
#include <string>

#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "modules/gameplay_components/FollowedApplication.h"
#include "modules/gameplay_components/GlobalAppState.h"
#include "modules/gameplay_components/TimelineEventScheduler.h"

namespace {

constexpr int kNow = 1700000000;

struct Season : ITimelineEventInfo {
  explicit Season(char name) : name(name) {}
  TimelineEventType EventType() const override { return TimelineEventType::BattlePass; }
  bool Equals(const ITimelineEventInfo& other) const override {
    auto* season = dynamic_cast<const Season*>(&other);
    return season && season->name == name;
  }
  char name;
};

struct Calendar : ITimelineEventSchedulerHandler {
  explicit Calendar(std::string& heard) : heard(heard) {}
  void OnTimeReached(double, const ITimelineEventInfo& payload) override {
    heard += static_cast<const Season&>(payload).name;
    if (heard.ends_with('!')) throw std::runtime_error("the calendar fell down");
  }
  std::string& heard;
};

struct Player : FollowedApplication {
  Event<bool>* ResumeEvent() override { return &resumed; }
  Event<bool> resumed;
};

struct Game {
  Game() {
    Time::DriveByHand(kNow);
    Utility::SetTimeDiffServer(0);
  }
  void Plan(int diffTime, char name) { scheduler.Add(diffTime, std::make_shared<Season>(name), *calendar); }
  std::string After(int seconds) {
    for (int i = 0; i < seconds; ++i) Loop::Frame(1);
    return heard;
  }

  Run run;
  Player player;
  std::string heard;
  std::optional<Calendar> calendar{heard};
  GlobalAppState state;
  TimelineEventScheduler scheduler{state};
};

}  // namespace

TEST_CASE("planned events are handed out one a second, from the start of the game to its end") {
  Game game;
  for (char name : {'A', 'B', 'C', 'D'}) game.Plan(2, name);
  game.Plan(-5, 'Z');
  game.Plan(60, 'Y');
  CHECK(game.After(3) == "");
  game.scheduler.GameStarted({}).Forget();
  CHECK(game.After(1) == "Z");
  CHECK(game.After(2) == "ZAD");
  game.player.resumed.Raise(false);
  CHECK(game.After(4) == "ZAD");
  game.player.resumed.Raise(true);
  Utility::ResetTimeDiffServer();
  CHECK(game.After(4) == "ZAD");  // the backend hasn't answered yet
  Utility::SetTimeDiffServer(0);
  CHECK(game.After(4) == "ZADCB");

  game.scheduler.GameQuit();
  CHECK(game.After(60) == "ZADCB");
  CHECK_FALSE(game.scheduler.GetSoon().payload);
}

TEST_CASE("an event is lost with its consumer, and a failing one harms no other") {
  Game game;
  game.Plan(0, 'A');
  game.calendar.reset();
  game.calendar.emplace(game.heard);
  game.Plan(0, '!');
  game.Plan(0, 'B');
  game.scheduler.GameStarted({}).Forget();
  CHECK(game.After(4) == "B!");
}

TEST_CASE("planned events can be looked through and removed") {
  Game game;
  int seen = 0;
  game.scheduler.ForEach([&](auto& event) { return seen += !event.payload && event.time == 0; });
  CHECK(seen == 1);

  game.Plan(30, 'A');
  game.Plan(10, 'B');
  game.Plan(20, 'A');
  game.scheduler.TryRemove(Season('A'));
  game.scheduler.TryRemove(Season('X'));
  CHECK(game.scheduler.GetSoon().time == kNow + 10);
  std::string order;
  game.scheduler.ForEach([&](auto& event) {
    order += std::to_string(event.time - kNow) + " ";
    return false;
  });
  CHECK(order == "10 30 ");
}
