// How far a bench is on its way to the next star, and what its levels bring until then.
#pragma once
#include "engine/ui/Bar.h"
#include "hud/bubbles/GiftBubbleButton.h"

class Bench;

class BenchBonusBar : public Component {
 public:
  void Show(const Bench& bench);
  Vector2 GetIconPosition(size_t index) const;  // on the canvas; in the middle of the bar if it doesn't show

  Ref<Bar> progress;
  std::vector<Ref<GiftBubbleButton>> rewardIcons;
  Ref<GiftBubbleButton> starIcon;  // at the end of the bar
  SpriteRef giftIcon;              // of a level that brings more than two things
  FIELDS(progress, rewardIcons, starIcon, giftIcon)

 private:
  void ShowLevelBonuses(int level);
  void ShowBenchRewards(const Bench& bench);
  GiftBubbleButton* Put(SpriteRef sprite, int count, int level, float shift = 0);
  float ShareAt(int level) const { return float(level - start) / float(end - start); }

  int start = 0, end = 0;  // the levels of the stars around the bench's
  size_t shown = 0;        // so many of the icons
};
