#include "season/BattlePassRewardRow.h"

#include "engine/base/Lists.h"

COMPONENT(BattlePassRewardRow)

void BattlePassRewardRow::Init(int newLevel) {
  level = newLevel;
  for (auto& text : {activeleveltext, inActiveleveltext}) text->SetText(std::to_string(level));
}

BattlePassRewardView& BattlePassRewardRow::Prize(BattlePassTrack track) const {
  return track == BattlePassTrack::Free     ? *freeRewardView
         : track == BattlePassTrack::Normal ? *normalRewardView
                                            : *eliteRewardView;
}

void BattlePassRewardRow::ShowReached(bool isReached) {
  activeLevelIcon->SetActive(isReached);
  inActiveLevelIcon->SetActive(!isReached);
  if (isReached) return;
  for (auto track : kBattlePassTracks) Prize(track).SetState(false, false, false);
}

void BattlePassRewardRow::ShowPrizes(BattlePassProgress& progress) {
  for (auto track : kBattlePassTracks)
    Prize(track).SetState(true, !progress.Has(track), Contains(progress.ClaimedLevels(track), level));
}

void BattlePassRewardRow::ShowLine(float share) {
  activeProgressLine->SetActive(share > 0);
  activeProgressLine->SetHeight(activeProgressLine->ParentElement()->GetLayout().size[1].value * share);
}
