// What the player has in an event is his until it is over. Then he gets what is due to him for it, and all
// else goes, so that the next event begins from nothing.
#pragma once
#include "game/base/Currency.h"
#include "game/prizes/Rewards.h"
#include "game/prizes/ShopKitStorage.h"

struct CityData;

struct EventResults {
  const CityData* city = nullptr;
  // In an event with a line of goals: how many were reached, and what they had brought.
  int completedQuests = 0;
  std::vector<ShopKitElement> questPrizes;
  // In an event with stages: what was left of its tokens, the gems that they became, and the stages' prizes.
  Currency tokens{CurrencyType::EventToken};
  double gems = 0;
  Rewards rewards;
};

bool IsPreviousEventOver();       // and the player still has something of it
EventResults EndPreviousEvent();  // all that it names is the player's when this returns

// Removes the money, upgrades and quests of a level.
void WipeLevel(int levelId);
