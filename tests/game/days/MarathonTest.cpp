#include <doctest/doctest.h>

#include "engine/base/Time.h"
#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/boosts/AdCooldownUserStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/days/MarathonController.h"
#include "game/days/MarathonPoolStorage.h"
#include "game/days/MarathonUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"

namespace {

constexpr double kDay = 86400;
constexpr double kLastOfYear = 20453 * kDay;  // 31 December 2025

// Day n of two weeks gives 10^n gems; the first day has something else the first times.
struct Calendar {
  TestHome home;

  Calendar() {
    Begin(kLastOfYear);
    MarathonController::Init();
  }
  void Begin(double now) {
    Time::DriveByHand(now);
    Utility::SetTimeDiffServer(0);
    std::string days, weeks;
    for (int i = 0, gems = 1; i < 14; ++i, gems = i % 7 == 0 ? 1 : gems * 10) {
      days += fmt::format(R"({}{{"id":{},"dayNom":{},"rewards":[{{"rewardType":1,"count":{}}}]}})",
                          i ? "," : "", i + 1, i, gems);
    }
    Give<MarathonStorage>("[" + days + "]");
    Give<MarathonPoolStorage>(R"([{"id":1,"days":[1,2,3,4,5,6,7]},{"id":2,"days":[8,9,10,11,12,13,14]}])");
    PlayerUserStorage::Get().InitItems();
    MarathonUserStorage::Get().InitItems();
    AdCooldownUserStorage::Get().InitItems();
    PlayerHelper::Get().Init();
  }
  void Restart() {
    double now = Time::DeviceUtc();
    home.Restart();
    Begin(now);
  }
  void ComeBack(int days) {
    Time::Advance(days * kDay);
    MarathonController::Init();
  }
  static PlayerMarathon& Record() { return PlayerUserStorage::Get().GetPlayerMarathon(); }
  static double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }
};

}  // namespace

TEST_CASE("the calendar goes on day by day, also into a new year, and begins its week anew after a pause") {
  Calendar calendar;
  CHECK(calendar.Record().dayNom == 0);
  CHECK(calendar.Record().notReceivedDays == 0);
  calendar.ComeBack(1);  // 1 January
  CHECK(calendar.Record().dayNom == 1);
  CHECK(calendar.Record().notReceivedDays == 1);
  MarathonController::TakeReward();
  calendar.ComeBack(1);
  CHECK(calendar.Record().dayNom == 2);
  CHECK(calendar.Record().notReceivedDays == 0);
  CHECK(MarathonController::CurrentDayRewardNotGotten());
  calendar.ComeBack(2);
  CHECK(calendar.Record().dayNom == 0);
  CHECK(calendar.Record().lastResetTime == Utility::GetUnixTime());

  Utility::ResetTimeDiffServer();
  auto before = calendar.Record();
  calendar.ComeBack(1);
  CHECK(calendar.Record().todayFirstLoginTime == before.todayFirstLoginTime);
}

TEST_CASE("a clock that goes back gives no second gift") {
  Calendar calendar;
  calendar.ComeBack(1);
  MarathonController::TakeReward();
  double gems = calendar.Gems();
  for (int days : {-2, -1, 0}) {  // and returns
    Utility::SetTimeDiffServer(days * int(kDay));
    MarathonController::Init();
    MarathonController::TakeReward();
    CHECK(calendar.Gems() == gems);
  }
  Utility::SetTimeDiffServer(-1000 * int(kDay));  // it was years ahead
  MarathonController::Init();
  calendar.ComeBack(1);
  CHECK(MarathonController::CurrentDayRewardNotGotten());
}

TEST_CASE("forgotten days are given with the next one, and only that once more for a video") {
  Calendar calendar;
  calendar.ComeBack(1);
  calendar.ComeBack(1);
  auto& days = MarathonStorage::Get();
  CHECK(MarathonController::StateOf(*days.GetObjectByDayNom(0)) == MarathonDayState::CanBeTaken);
  REQUIRE(MarathonController::TakeReward().size() == 3);
  CHECK(calendar.Gems() == 111);
  CHECK(calendar.Record().rewardReceived);
  CHECK(calendar.Record().notReceivedDays == -1);
  CHECK(MarathonController::StateOf(*days.GetObjectByDayNom(0)) == MarathonDayState::Done);
  CHECK(MarathonController::StateOf(*days.GetObjectByDayNom(2)) == MarathonDayState::CanBeDoubled);
  CHECK(MarathonController::TakeReward().empty());

  calendar.Restart();
  CHECK(calendar.Gems() == 111);
  MarathonController::TakeAdReward();
  CHECK(calendar.Gems() == 211);
  CHECK(MarathonController::TakeAdReward().empty());
  CHECK_FALSE(MarathonController::NeedHideTimer());
}

TEST_CASE("the calendar prolongs the boosts of the boosts' window") {
  Calendar calendar;
  Give<MarathonStorage>(R"([{"id":1,"dayNom":0,"rewards":[{"rewardType":8,"rewardId":2,"count":1200},
      {"rewardType":8,"rewardId":5,"count":300}]}])");
  auto& boosts = BoostUserStorage::Get();
  boosts.InitItems();
  boosts.AddX2RevenueTime(100);
  MarathonController::TakeReward();
  CHECK(boosts.GetX2RevenueTime() == 1300);
  CHECK(boosts.GetX5RevenueTime() == 300);
  CHECK(boosts.GetTotalMultiplierBoost() == 7);  // the gift cards' are others
}

TEST_CASE("a video that runs over midnight brings the gift that was on offer, and the next day stays open") {
  Calendar calendar;
  MarathonController::TakeReward();
  int offered = MarathonController::GetCurrentDayNom();
  calendar.ComeBack(1);
  MarathonController::TakeAdReward(offered);
  CHECK(calendar.Gems() == 1 + 1);
  MarathonController::TakeReward();
  MarathonController::TakeAdReward();
  CHECK(calendar.Gems() == 1 + 1 + 10 + 10);
}

TEST_CASE("who sees no videos takes all that is open with one tap") {
  Calendar calendar;
  calendar.ComeBack(1);
  MarathonController::TakeAdReward();
  CHECK(calendar.Gems() == 1 + 10 + 10);
}

TEST_CASE("the seventh day waits until it is taken, and the last week comes again") {
  Calendar calendar;
  for (int day = 1; day < 7; ++day) calendar.ComeBack(1);
  calendar.ComeBack(1);
  CHECK(calendar.Record().dayNom == 6);
  MarathonController::TakeReward();
  calendar.ComeBack(1);
  CHECK(calendar.Record().dayNom == 7);
  for (int day = 8; day < 14; ++day) calendar.ComeBack(1);
  MarathonController::TakeReward();
  calendar.ComeBack(1);
  REQUIRE(MarathonController::GetCurrentDay());
  CHECK(MarathonController::GetCurrentDay()->dayNom == 7);

  calendar.Record().dayNom = 40;  // another version of the game had more weeks
  MarathonController::Init();
  CHECK(calendar.Record().dayNom == 7);
}

TEST_CASE("what a day gives the first time also comes twice, but not when the week begins anew") {
  Calendar calendar;
  auto& first = *MarathonStorage::Get().RowToChange(1);
  first.alternativeOneTimeRewards = {{.rewardType = KitElementType::Hard, .count = 5000}};
  MarathonController::TakeReward();
  MarathonController::TakeAdReward();
  CHECK(calendar.Gems() == 10000);
  calendar.ComeBack(3);
  MarathonController::TakeReward();
  CHECK(calendar.Gems() == 10001);
}
