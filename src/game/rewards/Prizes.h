// Gives the player what a kit, a quest, an upgrade or a day holds. Whoever has such a prize to give comes by
// here.
//
//   Prizes::Grant(quest.reward, {.placement = "quest"});
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "game/rewards/ShopKitStorage.h"

namespace Prizes {

// How the statistics call where it came from. What has no name is not reported.
struct Source {
  std::string placement;
  std::string gems = placement;
  std::string tickets = "shopkit";
  std::string clothes;
  int shopSlotId = 0;
  bool tellsOfSkippedTime = true;  // false: who gives it shows the money
};

void Grant(const ShopKitElement& prize, const Source& source);

struct News {
  static News& Get() { return Run::Get<News>(); }

  Event<double> timeSkipped;  // with the money that it brought
};

}  // namespace Prizes
