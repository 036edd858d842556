#include <doctest/doctest.h>

#include "TestHome.h"
#include "advertising/AdButton.h"
#include "advertising/AdManager.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "engine/ui/Templates.h"
#include "game/base/ServerTime.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "services/Services.h"
#include "services/local/OutsideWorld.h"

namespace {

class Offer : public Component {
 public:
  int rewards = 0;
};

// A player with the records loaded, for whom advertising is on.
struct Restaurant {
  TestHome home;
  PlayerUserStorage& player = PlayerUserStorage::Get();

  explicit Restaurant(int tickets = 0) {
    Utility::SetTimeDiffServer(0);
    player.InitItems();
    AdCooldownUserStorage::Get().InitItems();
    player.UpdateTickets(Currency(CurrencyType::AdTicket, tickets));
    PlayerHelper::Get().Init();
    auto start = AdManager::Get().Start();
    while (!start.IsOver()) Wait(0.1);
    Wait(3);
  }
  void Wait(double seconds) {
    for (; seconds > 0.001; seconds -= 0.1) Loop::Frame(0.1);
  }
  AdButton& AddButton(std::string_view type = "StaffAd") {
    Templates::Get().Add("offer", "videoButton \"Watch\" type=" + std::string(type));
    return *Templates::Get().Create<AdButton>("offer", ScreenRoot::Get());
  }
};

struct OfferedButton {
  Offer& offer;
  AdButton& button;
  explicit OfferedButton(Restaurant& restaurant, std::string_view type = "StaffAd")
      : offer(ScreenRoot::Get().AddChild("offer").Add<Offer>()), button(restaurant.AddButton(type)) {
    button.Init(&offer, [&offer = offer] { ++offer.rewards; });
  }
};

}  // namespace

TEST_CASE("an offer is paid for with the subscription, a ticket or an advertisement") {
  struct Case {
    bool isSubscriber;
    int tickets;
    int ticketsLeft;
    bool atOnce;
  };
  for (auto [isSubscriber, tickets, ticketsLeft, atOnce] :
       {Case{true, 3, 3, true}, Case{false, 3, 2, true}, Case{false, 0, 0, false}}) {
    CAPTURE(tickets);
    Restaurant restaurant(tickets);
    if (isSubscriber) restaurant.player.SkipAd();
    OfferedButton offered(restaurant);
    CHECK(offered.button.Owner().IsActive());
    Loop::Frame(0);
    CHECK(Tap(ElementOf(offered.button)));
    CHECK(offered.offer.rewards == atOnce);
    if (!isSubscriber) Tap(ElementOf(offered.button));  // within the same second
    restaurant.Wait(6);
    CHECK(offered.offer.rewards == 1);
    CHECK(restaurant.player.GetTicketCount() == ticketsLeft);
  }
}

TEST_CASE("an advertisement that was left early pays nobody, neither then nor with the next one") {
  Restaurant restaurant;
  OfferedButton left(restaurant), watched(restaurant, "InvestorAd");
  OutsideWorld::Get().watchesToEnd = false;
  left.button.Click();
  restaurant.Wait(10);  // the next one is loaded meanwhile
  OutsideWorld::Get().watchesToEnd = true;
  watched.button.Click();
  restaurant.Wait(6);
  CHECK(left.offer.rewards == 0);
  CHECK(watched.offer.rewards == 1);
}

TEST_CASE("what was earned is given when the server's time is known, even if the window is gone") {
  Restaurant restaurant;
  OfferedButton offered(restaurant);
  int given = 0;
  offered.button.Init(&offered.offer, [&given] { ++given; });
  offered.button.Click();
  Utility::ResetTimeDiffServer();
  restaurant.Wait(6);
  offered.button.Click();  // still there, as if nothing had happened
  restaurant.Wait(6);
  offered.button.Owner().Destroy();
  offered.offer.Owner().Destroy();
  restaurant.Wait(1);
  CHECK(given == 0);
  Utility::SetTimeDiffServer(0);
  restaurant.Wait(0.1);
  CHECK(given == 1);
}

TEST_CASE("a button shows whether its offer is free, rests, is used up or can be had") {
  Restaurant restaurant;
  OfferedButton offered(restaurant);
  auto& button = offered.button;
  auto state = [&button] {
    std::string shown;
    for (auto [name, element] : {std::pair{"available", button.availableState},
                                 {"unavailable", button.unavailableState},
                                 {"cooldown", button.cooldownState},
                                 {"free", button.freeState},
                                 {"skip", button.skipState}})
      if (element->IsActive()) shown += name;
    return shown;
  };
  auto& pauses = AdCooldownUserStorage::Get();
  const int now = Utility::GetUnixTime();
  CHECK(state() == "available");
  pauses.SetTime(AdType::StaffAd, now + 125);
  restaurant.Wait(1.1);
  CHECK(state() == "cooldown");
  CHECK(button.cooldown->GetText().starts_with("2:0"));
  CHECK(button.back->GetSprite()->name == "ui-button-grey");
  pauses.SetTime(AdType::StaffAd, 0);
  button.canFreeShowOnes = true;
  button.UpdateView();
  CHECK(state() == "free");
  CHECK(button.back->GetSprite()->name == "ui-button-secondary");
  pauses.SetTime(AdType::StaffAd, 1);
  button.UpdateView();
  CHECK(state() == "available");

  button.canFreeShowOnes = false;
  auto offer = [&](AdButton::Terms terms) {
    button.Init(&offered.offer, [] {}, std::move(terms));
    return state();
  };
  CHECK(offer({.currentWatchCount = 2, .maxWatchCount = 3}) == "available");
  CHECK(offer({.currentWatchCount = 3, .maxWatchCount = 3}) == "unavailable");
  CHECK(offer({.currentWatchCount = 3, .maxWatchCount = 0}) == "available");
  CHECK(offer({.endTime = now + 60}) == "cooldown");
  bool isTold = false;
  CHECK(offer({.onForceDisabledClickAction = [&] { isTold = true; }}) == "unavailable");
  button.Click();
  CHECK(isTold);
  restaurant.player.SkipAd();
  CHECK(offer({}) == "skip");
}

TEST_CASE("many buttons ask for an advertisement once in six seconds") {
  struct Nothing : Advertising {
    std::map<std::string, int> asked;
    Task<Outcome<>> Start() override { co_return {}; }
    void SetUserId(std::string) override {}
    void Load(AdFormat, std::string unit) override { ++asked[unit]; }
    bool IsReady(const std::string&) const override { return false; }
    Task<Outcome<Advertisement>> Show(std::string, std::string) override {
      co_return std::unexpected("none");
    }
  };
  Restaurant restaurant;
  restaurant.Wait(6);
  auto service = std::make_unique<Nothing>();
  auto& asked = service->asked;
  Services::Get().advertising = std::move(service);
  for (int i = 0; i < 20; ++i) OfferedButton another(restaurant);
  restaurant.Wait(11.9);
  CHECK(asked.size() == 2);
  for (auto& [unit, times] : asked) CHECK(times == 2);
}

TEST_CASE("no interstitial follows within a minute of a rewarded advertisement") {
  Restaurant restaurant;
  auto& ads = AdManager::Get();
  CHECK(ads.IsInterstitialAvailable());
  auto watched = ads.Watch("staff_ad", [] {});
  while (!watched.IsDone()) restaurant.Wait(0.1);
  CHECK(watched.Result());
  restaurant.Wait(60);
  CHECK(!ads.IsInterstitialAvailable());
  restaurant.Wait(1);
  CHECK(ads.IsInterstitialAvailable());
}
