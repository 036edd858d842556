#pragma once
#include <vector>

#include "engine/ui/Templates.h"
#include "game/prizes/Rewards.h"

// Makes a tile for each prize, the first of them from the one that stands there. None: it is hidden.
template <class V>
std::vector<V*> ShowPrizes(V& first, const std::vector<RewardRef>& prizes) {
  first.Owner().SetActive(!prizes.empty());
  std::vector<V*> views;
  for (auto& prize : prizes) {
    views.push_back(views.empty() ? &first : Templates::Get().Copy(first, *first.Owner().Parent()));
    views.back()->Init(prize);
  }
  return views;
}
