#include <doctest/doctest.h>

#include "TestHome.h"
#include "engine/tasks/Loop.h"
#include "game/PlayEvent.h"
#include "game/restaurants/RunningLevel.h"
#include "game/rewards/SOStorages.h"

namespace {

CurrencyRewardColorVo Look(CurrencyType type, const char* icon) {
  return {.currencyType = type, .iconSpriteName = icon};
}

}  // namespace

TEST_CASE("the view tables load once, with the icons of all currencies") {
  TestHome home;
  CHECK(SOStorages::Get() == nullptr);
  auto first = SOStorages::Init(), second = SOStorages::Init();
  CHECK(second.IsDone());
  while (!first.IsOver()) Loop::Frame(0.01);
  auto* views = SOStorages::Get();
  REQUIRE(views);
  for (int type = 0; type <= int(CurrencyType::BattlePassPoint); ++type) {
    auto* currency = views->rewardViewStorage.GetDefaultCurrency(CurrencyType(type));
    REQUIRE(currency);
    CHECK(currency->IconSprite);
  }
  for (auto booster : {EBoosterType::X2, EBoosterType::X5, EBoosterType::SkipTime}) {
    CHECK(views->rewardViewStorage.GetBoosterIcon(booster));
  }
  CHECK(views->progressEventStageColorStorage.vos.size() == 3);
  CHECK_FALSE(home.Logged("Unable to find"));
}

TEST_CASE("an event's currencies have their own look while it is played, or when it is asked for") {
  TestHome home;
  using enum CurrencyType;
  RewardViewStorage rewards;
  rewards.currencyRewardViewStorage = {
      .DefaultColors = {Look(Hard, "gem"), Look(EventToken, "token")},
      .EventsColors = {{EEventType::StoryMode, 1, 2, {Look(EventToken, "lantern")}},
                       {EEventType::Default, 3, 4, {Look(EventToken, "cake")}},
                       {EEventType::StoryMode, 5, 6, {Look(EventToken, "late"), Look(Soft, "coin")}}}};
  auto icon = [&](auto... asked) { return rewards.GetCurrencyVo(asked...).iconSpriteName; };
  int name = 0, description = 0;
  auto readName = [&] {
    rewards.GetTokenNameAndDescription(name, description);
    return std::pair(name, description);
  };
  CHECK(icon(EventToken) == "token");
  CHECK(icon(EventToken, EEventType::StoryMode) == "lantern");
  CHECK(icon(EventToken, EEventType::Progress) == "token");
  CHECK(readName() == std::pair(0, 0));

  PlayEvent(EEventType::Default);
  LevelIsInEventState::Set(true);
  CHECK(icon(EventToken) == "cake");
  PlayEvent(EEventType::StoryMode);
  CHECK(icon(EventToken) == "lantern");
  CHECK(icon(Soft) == "coin");
  CHECK(readName() == std::pair(5, 6));
  CHECK_FALSE(home.Logged("Unable to find"));

  CHECK(icon(AdTicket) == "gem");
  CHECK(home.Logged("[ RewardViewStorage ] Unable to find currency color vo for type: AdTicket"));
  CHECK(rewards.GetDefaultCurrency(AdTicket) == nullptr);
  CHECK(rewards.GetBoosterIcon(EBoosterType(9)) == nullptr);
  CHECK(home.Logged("[ RewardViewStorage ] Unable to find booster icon for type: 9"));
}

TEST_CASE("what a progress event's views lack is reported") {
  TestHome home;
  ProgressEventChestViewStorage chests{{{1, "small", 1}, {5, "big", 1}}};
  CHECK(chests.GetViewByStage(1).view == "small");
  CHECK(chests.GetViewByStage(3).view == "big");
  CHECK(home.Logged("Unable to find progress event chest view by stage: 3. Check settings!"));

  ProgressEventManagerViewStorage managers;
  CHECK(managers.GetById(7) == nullptr);
  CHECK(home.Logged("Unable to find manager card vo by id: 7"));
  CHECK(managers.GetColorByRare(ERareType::Epic) == nullptr);
  CHECK(home.Logged("Unable to find manager color vo by rare: Epic"));
  CHECK_THROWS_WITH(ProgressEventInvestorViewStorage().GetById(2),
                    "[ ProgressEventInvestorViewStorage ] Unable to find investor view vo by id: 2");
}
