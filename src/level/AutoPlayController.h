// Plays the benches of a level by itself, for developers: it buys and upgrades whatever the money allows and
// opens the crates, until every bench is complete.
#pragma once
#include "game/benches/LevelBenches.h"

class AutoPlayController : public AutoPlay {
 public:
  static AutoPlayController& Get() { return Run::Get<AutoPlayController>(); }

  bool IsAutoPlayActive() const { return isActive; }
  void StartAutoPlay();
  void StopAutoPlay() { isActive = false; }
  void UpdateMoney() override;

 private:
  bool isActive = false, isBuying = false;
};
