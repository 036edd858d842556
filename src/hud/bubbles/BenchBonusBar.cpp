#include "hud/bubbles/BenchBonusBar.h"

#include <algorithm>

#include "engine/ui/CentreOf.h"
#include "game/level/LevelHelper.h"
#include "game/rewards/KitElementSprite.h"
#include "level/benches/Bench.h"

COMPONENT(BenchBonusBar)

static constexpr float kBetweenTwo = 0.17f;  // of the bar's width

void BenchBonusBar::Show(const Bench& bench) {
  auto& level = LevelHelper::Get();
  std::tie(start, end) = level.GetStarValuesForMyLevel(bench.Lvl());
  bool isPastLastStar = end < 0;
  progress->fill = isPastLastStar ? 1 : ShareAt(bench.Lvl());
  for (auto& icon : rewardIcons) {
    icon->Owner().SetActive(false);
    icon->Init(false, 0);
  }
  starIcon->Owner().SetActive(!isPastLastStar);
  if (isPastLastStar) return;

  starIcon->count->SetText(std::to_string(end));
  shown = 0;
  auto levels = level.GetBonusLvlUpsCurrentLine(start, end);
  std::ranges::sort(levels);
  for (int bonusLevel : levels) {
    if (bonusLevel > bench.Lvl()) ShowLevelBonuses(bonusLevel);
  }
  ShowBenchRewards(bench);
}

void BenchBonusBar::ShowLevelBonuses(int level) {
  auto rewards = LevelHelper::Get().GetAllAvailableRewardsForBenchLevel(level);
  if (rewards.size() > 2) {
    if (auto* parcel = Put(giftIcon, 1, level)) parcel->Init(true, level);
    return;
  }
  for (size_t i = 0; i < rewards.size(); ++i)
    Put(rewards[i].sprite, rewards[i].count, level, float(i) * -kBetweenTwo);
}

// What the bench itself gives comes before what the level does.
void BenchBonusBar::ShowBenchRewards(const Bench& bench) {
  shown = 0;
  for (auto* entry : bench.Data().RewardPool()) {
    if (entry->level > bench.Lvl() && entry->level <= end)
      Put(Utility::GetKitElementSprite(entry->reward), entry->reward.count, entry->level);
  }
}

GiftBubbleButton* BenchBonusBar::Put(SpriteRef sprite, int count, int level, float shift) {
  if (shown == rewardIcons.size()) return nullptr;
  auto& icon = *rewardIcons[shown++];
  icon.Init(false, 0);
  icon.SetIcon(std::move(sprite), count > 1 ? "x" + std::to_string(count) : "");
  auto& layout = ElementOf(icon).ChangeLayout();
  layout.at.x = ShareAt(level) + shift;
  layout.shift.x = 0;
  icon.Owner().SetActive(true);
  if (level == end) starIcon->Owner().SetActive(false);  // one stands on the other's place
  return &icon;
}

Vector2 BenchBonusBar::GetIconPosition(size_t index) const {
  bool isShown = index < rewardIcons.size() && rewardIcons[index]->Owner().IsActive();
  auto& element = isShown ? ElementOf(*rewardIcons[index]) : ElementOf(*progress);
  return CentreOf(element);
}
