#include "engine/device/Browser.h"
#include "equipment/TestWindows.h"
#include "game/base/SettingsStorage.h"
#include "rating/RateMeWindow.h"

TEST_CASE("four stars lead to the store's page, three to thanks") {
  struct {
    std::vector<int> chosen;
    bool likesIt;
  } players[] = {{{2, 3}, true}, {{4, 2}, false}};
  for (auto& player : players) {
    CAPTURE(player.likesIt);
    TestWindows game;
    RateUsController::ShowRateUsWindow();
    RateUsController::ShowRateUsWindow();
    game.Opened<RateMeWindow>();
    auto& window = ElementOf(*RateMeWindow::Get());
    auto send = [&] { game.TapOn<RateMeWindow>("_rateButton"); };
    send();
    CHECK(RateMeWindow::Get()->windowState() == WindowState::Showed);
    for (int star : player.chosen) game.TapOn(*FindElements(window, "stars").at(size_t(star)));
    send();
    auto& store = SettingsStorage::Get().GetAndroidMarketURL();
    REQUIRE_FALSE(store.empty());
    CHECK(Browser::Get().LastOpened() == (player.likesIt ? store : ""));
    game.Wait(1.5);
    CHECK_FALSE(RateMeWindow::Get());
    CHECK(bool(ThanksForYourOpinionWindow::Get()) == !player.likesIt);
  }
}
