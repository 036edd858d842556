// The login calendar: weeks of seven days with a gift each, and the same once more for a video. Who forgot to
// take a gift gets it with the next one; who stays away for a day begins the week anew.
#pragma once
#include <vector>

#include "game/prizes/ShopKitStorage.h"

struct MarathonData;
struct MarathonPoolData;

enum class MarathonInitializationAction { None, NewDay, Reset };
enum class MarathonDayState { CanBeTaken, CanBeDoubled, Done, Later };

// What was given for a day.
struct MarathonGift {
  int dayNom = 0;
  std::vector<ShopKitElement> rewards;
  double money = 0;  // that skipped time has brought
};

namespace MarathonController {

void Init();  // comes to the present day; without the server's time all stays as it is
MarathonInitializationAction GetMarathonAction();

int GetStartOfWeek();  // throws std::out_of_range where there is no week to play
const MarathonPoolData* GetCurrentWeek();
const MarathonData* GetCurrentDay();  // null only where the tables or the server's time are missing
int GetCurrentDayNom();

bool CurrentDayRewardNotGotten();
bool CurrentDayAdRewardNotGotten();
bool RewardReceived(int dayNom);
bool NeedHideTimer();  // something can still be taken today
MarathonDayState StateOf(const MarathonData& day);

// They answer what the player has now, in the order of the days. A second call on the same day gives nothing.
std::vector<MarathonGift> TakeReward();  // of today, and of the days before that were not taken
// Today's once more, after all that is not taken yet; or that of a day whose video ended after midnight.
std::vector<MarathonGift> TakeAdReward(int dayNom = GetCurrentDayNom());

}  // namespace MarathonController
