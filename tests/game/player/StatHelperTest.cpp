#include <doctest/doctest.h>
#include <fmt/format.h>

#include "HeardAnalytics.h"
#include "TestHome.h"
#include "engine/base/Time.h"
#include "engine/device/Preferences.h"
#include "game/base/ServerTime.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/days/NewDayStateHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"

namespace {

struct HeardAttribution : Attribution {
  explicit HeardAttribution(std::string& heard) : heard(heard) {}
  void ObservePurchases() override {}
  void Start() override {}
  void SetUserId(std::string) override {}
  std::string DeviceId() override { return ""; }
  void Send(std::string event, NamedValues values) override { heard += TextOf(event, values); }
  void SendAdRevenue(AdRevenue, NamedValues) override {}
  std::string& heard;
};

struct Reporting {
  TestHome home;
  std::string toAnalytics, toAttribution;
  HeardAnalytics* analytics;

  Reporting() {
    auto replaced = std::make_unique<HeardAnalytics>(toAnalytics);
    analytics = replaced.get();
    Services::Get().analytics = std::move(replaced);
    Services::Get().attribution = std::make_unique<HeardAttribution>(toAttribution);
    Preferences::Get().SetText("UserServerID", "17");
    PlayerUserStorage::Get().InitItems();
    auto& player = PlayerUserStorage::Get().GetData();
    player.adTickets.count = 2;
    player.myCurrency.count = 30;
    player.level = 3;
  }
  std::string ToAnalytics() { return std::exchange(toAnalytics, ""); }
  std::string ToAttribution() { return std::exchange(toAttribution, ""); }
};

}  // namespace

TEST_CASE("events have their values in order, as the dashboards know them") {
  Reporting game;
  StatHelper::SendGetHardStat("quest", 5);
  CHECK(game.ToAnalytics() ==
        "get_hard UserId='17' from='quest' count=5 level=3 AdTicketCount=2 HardCount='30'\n");
  CHECK(game.ToAttribution() == "get_hard UserId='17' from='quest' count='5' level='3' AdTicketCount='2'\n");
  StatHelper::SendGetHardStat("shop", 0.5, 9);
  CHECK(game.ToAnalytics() ==
        "get_hard UserId='17' from='shop' count=0.5 level=3 shopSlotId=9 AdTicketCount=2 HardCount='30'\n");
  StatHelper::SendBuyForHardStat("boost", 4, 20, "kind", "x2");
  CHECK(game.ToAnalytics() ==
        "buy_for_hard UserId='17' placement='boost' level=3 slotDataID=4 Type='Hard' slotDataPrice=20 "
        "kind='x2' "
        "AdTicketCount=2 HardCount='30'\n");
  StatHelper::SendNewTableEvent(Lesson{6}, true);
  CHECK(game.ToAnalytics() == "tutorial_step UserId='17' id=6 isStart='True' AdTicketCount=2\n");

  EquipmentUserDataElement hat{.id = 1, .lvl = 2, .grade = 3, .equiped = true};
  StatHelper::SendEquipedEquipmentChanged({&hat, &hat});
  CHECK(game.ToAnalytics() ==
        "EquipmentEquipedChanged UserId='17' Wear1='id 1, lvl 2, grade 3, equiped True' "
        "Wear2='id 1, lvl 2, grade 3, equiped True' AdTicketCount=2\n");
  StatHelper::SendPlayerGetEquipment("chest", {{1, 2}, {3, 4}});
  CHECK(game.ToAnalytics() ==
        "PlayerGetEquipment placement='chest' id0=1 grade0=2 id1=3 grade1=4 AdTicketCount=2\n");
}

TEST_CASE("before the analytics have started only the attribution service hears of events") {
  Reporting game;
  game.analytics->isReady = false;
  StatHelper::SendLoginEvent(false);
  game.analytics->isReady = true;
  StatHelper::GeneratedABTEstValue("soup 2,");
  StatHelper::GeneratedABTEstValue("");
  StatHelper::SendLoginEvent(true);
  CHECK(game.ToAnalytics() == "InitFinish UserId='17' AdTicketCount=2 ABTestValue='soup 2,'\n");
  CHECK(game.ToAttribution() ==
        "InitStart UserId='17' AdTicketCount='2'\nInitFinish UserId='17' AdTicketCount='2'\n");
}

TEST_CASE("every fifth advertisement is reported, up to the thirtieth") {
  Reporting game;
  for (int i = 0; i < 33; ++i) StatHelper::AddWatchedAd();
  CHECK(Preferences::Get().GetInt("WatchedAdsCount") == 30);
  std::string expected;
  for (int count = 5; count <= 30; count += 5)
    expected += fmt::format("RV{} UserId='17' AdTicketCount=2\n", count);
  CHECK(game.ToAnalytics() == expected);

  Preferences::Get().Remove("WatchedAdsCount");
  PlayerUserStorage::Get().SkipAd();
  StatHelper::AddWatchedAd();
  CHECK_FALSE(Preferences::Get().Has("WatchedAdsCount"));
}

TEST_CASE("who comes to level 3 within 90 minutes is reported") {
  Reporting game;
  Time::DriveByHand(10'000);
  PlayerUserStorage::Get().AcceptLicense();
  Time::DriveByHand(15'400);
  StatHelper::TrySendThirdLevelStat();
  CHECK(game.ToAttribution() == "play90m_3lvl UserId='17' AdTicketCount='2'\n");
  Time::DriveByHand(15'401);
  StatHelper::TrySendThirdLevelStat();
  CHECK(game.ToAttribution() == "");
}

TEST_CASE("the first start of each day is reported with what betters the revenue") {
  Reporting game;
  constexpr double kMidnight = 20000 * 86400.;
  Time::DriveByHand(kMidnight);
  Utility::SetTimeDiffServer(0);
  FeaturesDisablingStorage::Get().UpdateItemByRemoteConfig({});
  PlayerUserStorage::Get().MakeX2Revenue();
  auto begin = [&] {
    NewDayStateHelper::TrySendDailyEntryStat();
    return game.ToAnalytics();
  };
  CHECK(begin() ==
        "DailyEntry UserId='17' level=3 HardCount='30' equipRevenueUpgrade='0' totalRevenueUpgrade='2'\n");
  Time::DriveByHand(kMidnight + 86399);
  CHECK(begin() == "");
  Time::DriveByHand(kMidnight + 86400);
  CHECK(begin() != "");
}
