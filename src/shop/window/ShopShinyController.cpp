#include "shop/window/ShopShinyController.h"

#include <algorithm>

#include "engine/tasks/Loop.h"
#include "game/base/RandomHelper.h"

COMPONENT(ShopShinyController)

void ShopShinyController::OnEnable() {
  StartRoutine(PlayAnimations(delay, false, &ShopSlotItem::PlayShinyAnimation));
  StartRoutine(PlayAnimations(saleDelay, true, &ShopSlotItem::PlaySaleShinyAnimation));
}

// Every third of them, and at least one.
Routine<> ShopShinyController::PlayAnimations(float pause, bool ofSales, Play play) {
  for (;;) {
    co_await Seconds(pause);
    auto slots = Owner().Find<ShopListAdapter>()->SmallSlotsInView();
    if (ofSales) std::erase_if(slots, [](auto& slot) { return !slot->IsSaleActive(); });
    for (size_t left = std::max<size_t>(1, slots.size() / 3); left > 0 && !slots.empty(); --left) {
      auto chosen = slots.begin() + RandomHelper::Next(0, int(slots.size()) - 1);
      ((**chosen).*play)();
      slots.erase(chosen);
    }
  }
}
