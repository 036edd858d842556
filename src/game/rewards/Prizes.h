// Gives the player what a kit, a quest, an upgrade or a day holds. Whoever has such a prize to give comes by
// here, in one transaction with the mark that it was given:
//
//   DBHelper::AllOrNothing([&] {
//     Prizes::Grant(quest.reward, {.placement = "quest"});
//     MarkAsTaken(quest);
//   });
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "game/prizes/ShopKitStorage.h"

namespace Prizes {

// Where it came from.
struct Source {
  // As the statistics call it. What has no name is not reported.
  std::string placement;
  std::string gems = placement;
  std::string tickets = "shopkit";
  std::string clothes;
  int shopSlotId = 0;
  bool tellsOfSkippedTime = true;     // false: who gives it shows the money
  std::vector<KitElementType> kinds;  // only these are prizes there; none named: all are
  bool replacesChests = true;         // by those that took their place
};

void Grant(const ShopKitElement& prize, const Source& source);

struct News {
  static News& Get() { return Run::Get<News>(); }

  Event<int, double> timeSkipped;  // the seconds, and the money that they brought
};

}  // namespace Prizes
