// The investor of a progress event comes when its second station has grown. He gives event tokens for gems or
// an advertisement, then needs time. The more he has given, the higher his level, and the more he gives.
#pragma once
#include "game/events/progress/ProgressEventInvestorStorage.h"
#include "game/events/progress/ProgressEventInvestorUserStorage.h"

namespace ProgressEventInvestorController {

const ProgressEventInvestorData& GetConfig();  // of the event that is played
ProgressEventInvestorUserData& GetRecord();    // level 0: he hasn't come yet

void Arrive();
bool IsRewardAvailable();

// Both answer the tokens that the player got; 0: none. Without the gems the shop opens.
int TryGetRewardByHard();
int TryGetRewardByAd();  // it was watched

}  // namespace ProgressEventInvestorController
