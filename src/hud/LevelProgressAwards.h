// The prizes on the way through a restaurant. Each is given once, as soon as the benches have come so far;
// the player's record tells which he has.
#pragma once
#include "hud/LevelProgressAward.h"

class LevelProgressAwards : public Component {
 public:
  void SetAwards();                 // those of the level that is played
  void CheckAward(float progress);  // gives what is reached; from 0 to 1

  void OnCreate() override;

  std::string _awardTemplate;
  Ref<Element> _awardsContainer;
  FIELDS(_awardTemplate, _awardsContainer)

 private:
  static void NextLevel();
  void Reward(LevelProgressAward& award);

  std::vector<Ref<LevelProgressAward>> _currentAwards;  // those still to be had, in their order
};
