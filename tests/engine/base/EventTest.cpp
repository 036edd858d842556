#include <memory>
#include <string>

#include <doctest/doctest.h>

#include "engine/base/Observable.h"
#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"
#include "engine/tasks/Timers.h"

TEST_CASE("handlers may leave, join and end the event while it is raised") {
  auto event = std::make_unique<Event<std::string>>();
  std::string heard;
  Subscription second, late;
  auto first = event->Subscribe([&](const std::string& word) {
    heard += "1" + word;
    if (word == "leave") second.End();
    if (word == "join") late = event->Subscribe([&](const std::string& word) { heard += "3" + word; });
    if (word == "end") event.reset();
  });
  second = event->Subscribe([&](const std::string& word) { heard += "2" + word; });
  auto raise = [&](const char* word) {
    event->Raise(word);
    return std::exchange(heard, "");
  };
  CHECK(raise("join") == "1join2join");
  CHECK(raise("leave") == "1leave3leave");
  CHECK(raise("end") == "1end");
  first.End();
}

TEST_CASE("observables tell their value at once or from the next change on, as long as the owner lives") {
  Observable<int> coins(5), gems;
  std::string log;
  auto note = [&](const char* who) {
    return [&log, who](int now) { log += who + std::to_string(now) + " "; };
  };
  {
    Subscriber hud;
    coins.Subscribe(&hud, note("all"));
    coins.SubscribeToChanges(&hud, note("later"));
    CHECK(std::exchange(log, "") == "all5 ");
    coins = 5;
    CHECK(log == "");
    coins.Notify();
    CHECK(std::exchange(log, "") == "all5 later5 ");

    SubscribeToAll(&hud, [&] { log += std::to_string(coins + gems) + " "; }, coins, gems);
    gems = 2;
    CHECK(std::exchange(log, "") == "5 7 ");
  }
  coins = 6;
  CHECK(log == "");
}

TEST_CASE("a timer keeps its rhythm, and ends with its owner") {
  Run run;
  int calls = 0;
  {
    Subscriber owner;
    Every(1, &owner, [&] { ++calls; });
    CHECK(calls == 0);
    for (int i = 0; i < 95; ++i) Loop::Frame(0.07);  // 6.65 s
    CHECK(calls == 6);
    Time::SetScale(3);
    Loop::Frame(1);  // up to 9.65
    CHECK(calls == 7);
    Loop::Frame(0.12);
    CHECK(calls == 8);
  }
  Loop::Frame(1);
  CHECK(calls == 8);
}
