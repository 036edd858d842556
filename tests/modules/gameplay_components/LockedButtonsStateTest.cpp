#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "modules/gameplay_components/LockedButtonsStateTools.h"

using enum TutorialUnlockButtonType;

namespace {

struct CityMap : ILockedButtonsStateHandler {
  Task<> OnUnlockedButton(TutorialUnlockButtonType type, CancellationToken) override {
    return last = type, drawn.GetTask();
  }
  TutorialUnlockButtonType last = None;
  TaskSource<> drawn;
};

}  // namespace

TEST_CASE("an unlocked button reaches the handlers, then each who waits for the next one") {
  Run run;
  CityMap map;
  All<ILockedButtonsStateHandler> handlers;
  handlers.push_back(&map);
  LockedButtonsStateController controller(handlers);
  LockedButtonsStateTools tools(controller);

  CancellationSource impatience;
  auto first = controller.WaitOnUnlockedButton({});
  auto cancelled = controller.WaitOnUnlockedButton(impatience.Token());
  impatience.Cancel();
  auto sending = tools.SendUnlockedButton(ShopButton, {});
  CHECK(map.last == ShopButton);
  CHECK_FALSE(first.IsOver());
  map.drawn.TrySetResult();
  CHECK(sending.IsDone());
  CHECK(first.Result() == ShopButton);
  CHECK_THROWS_AS(cancelled.Result(), OperationCancelled);

  auto second = controller.WaitOnUnlockedButton({});
  tools.SendUnlockedButton(Managers, {}).Forget();
  CHECK(first.Result() == ShopButton);
  CHECK(second.Result() == Managers);
}
