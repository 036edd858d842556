#include <doctest/doctest.h>

#include "TestHome.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "services/Services.h"
#include "services/local/OutsideWorld.h"

namespace {

struct Screen {
  TestHome home;

  void Wait(double seconds) {
    for (; seconds > 0; seconds -= 0.1) Loop::Frame(0.1);
  }
  void Load(AdFormat format = AdFormat::Rewarded) {
    Advertising::Get().Start().Forget();
    Wait(1);
    Advertising::Get().Load(format, "unit");
    Wait(3);
  }
};

}  // namespace

TEST_CASE("an advertisement is loaded once, covers the game and pays for being watched") {
  Screen screen;
  screen.Load();
  auto& advertising = Advertising::Get();
  CHECK(advertising.IsReady("unit"));
  CHECK_FALSE(advertising.IsReady("another"));

  const auto first = advertising.Show("unit", "free_chest_ad"), second = advertising.Show("unit", "");
  CHECK_FALSE(second.Result());
  CHECK_FALSE(advertising.IsReady("unit"));
  CHECK_FALSE(Application::Get().HasFocus());
  screen.Wait(6);
  CHECK(Application::Get().HasFocus());
  const Advertisement watched = first.Result().value();
  CHECK(watched.isRewarded);
  CHECK(watched.placement == "free_chest_ad");
  CHECK(watched.revenue > 0);
}

TEST_CASE("an advertisement pays nothing when it is left early or is there for its own sake") {
  Screen screen;
  auto format = AdFormat::Rewarded;
  SUBCASE("left early") { OutsideWorld::Get().watchesToEnd = false; }
  SUBCASE("an interstitial") { format = AdFormat::Interstitial; }
  screen.Load(format);
  const auto shown = Advertising::Get().Show("unit", "");
  screen.Wait(6);
  CHECK_FALSE(shown.Result()->isRewarded);
}

TEST_CASE("without a network no advertisement comes, and the next request brings one") {
  Screen screen;
  Advertising::Get().Load(AdFormat::Rewarded, "unit");  // before the start
  screen.Wait(3);
  CHECK_FALSE(Advertising::Get().IsReady("unit"));
  Advertising::Get().Start().Forget();
  screen.Wait(1);
  OutsideWorld::Get().areServicesUp = false;
  screen.Load();
  CHECK_FALSE(Advertising::Get().IsReady("unit"));
  OutsideWorld::Get().areServicesUp = true;
  screen.Load();
  CHECK(Advertising::Get().IsReady("unit"));
}
