// The managers of a progress event. Their first cards hire them; further ones and event tokens raise their
// level. A local one makes the dishes of his station dearer and can run it alone, the others help all
// stations. All ids are managers'.
//
//   if (!TryUpgrade(id)) ShowWhatIsMissing(id, MissingForUpgrade(id));
#pragma once
#include <string>
#include <vector>

#include "game/events/progress/ProgressEventManagerStorage.h"

namespace MainProgressEventManagerController {

// Without a chest its id is -1.
void AddCards(int id, int cardCount, const std::string& placement, int chestId = -1);
int GetManagerLevel(int id);              // 0: not hired
void SetManagerLevel(int id, int level);  // for developers
std::vector<int> GetManagersByType(EProgressEventManagerType type);

bool CanUpgradeManager(int id);
bool TryUpgrade(int id);

// What the next level takes beyond what the player has. Nothing for those who have no next level.
struct Missing {
  int tokens = 0, cards = 0;
  bool IsAny() const { return tokens > 0 || cards > 0; }
};
Missing MissingForUpgrade(int id);
int PriceOf(const Missing& missing);  // in gems, and never for nothing
// Pays and adds exactly that; the upgrade is a tap of its own. Without the gems the shop opens.
bool TryBuy(int id, const Missing& missing);

// From a certain level on a local manager can run his station alone, for soft money.
bool IsAutomationOffered(int id);
bool TryAutomate(int id);
bool IsLocalManagerAutomated(int id);

// What the player could pay for him now; a station to take over comes first.
enum class Step { None, Upgrade, Automate };
Step AffordableStep(int id);

// What managers multiply; 1 without them.
double GetLocalIncomeCoef(int id);
double GetGlobalIncomeCoef();
double GetLocalIncomeCoefWithGlobal(int id);
double GetGlobalAccelerationCoef();

// Managers of cards and tokens fill their store when their time is up. To be asked every second.
void Produce(int id);

}  // namespace MainProgressEventManagerController
