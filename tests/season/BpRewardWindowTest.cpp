#include "equipment/TestWindows.h"
#include "modules/windows_management/IWindowsService.h"
#include "season/BpRewardWindowView.h"

TEST_CASE("a season's prizes scroll when they are more than 16, and few stand in the middle") {
  TestWindows game;
  struct Case {
    int prizes;
    bool isCentred, scrolls;
  };
  for (auto [prizes, isCentred, scrolls] :
       {Case{3, true, false}, Case{4, false, false}, Case{16, false, false}, Case{17, false, true}}) {
    CAPTURE(prizes);
    std::vector<RewardRef> rewards(size_t(prizes), std::make_shared<CurrencyReward>());
    auto opening = IWindowsService::Get().CreateWindow<WindowModel<>, BpRewardWindowView>(
        "BpRewardWindowView", {}, {{}, std::move(rewards)});
    game.Wait(1);
    auto* window = WindowController::Get().GetWindowByType<BpRewardWindowView>();
    REQUIRE(window);
    auto& list = ElementOf(*window);
    CHECK(list.FindBelow<ScrollView>()->IsEnabled() == scrolls);
    CHECK((FindElements(list, "grid").at(0)->GetLayout().align.x == .5f) == isCentred);
    window->Hide();
    game.Wait(1);
  }
}
