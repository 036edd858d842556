#pragma once
#include "engine/ui/ScrollView.h"
#include "modules/windows_management/WindowModel.h"
#include "season/BattlePassRewardView.h"

struct BpRewardWindowViewContext : WindowViewContext {
  std::vector<RewardRef> Rewards;
};

// What the end of a season brought.
class BpRewardWindowView : public WindowView<WindowModel<>, BpRewardWindowViewContext> {
 public:
  FIELDS(scroll, grid, prize)

 private:
  void PreInit() override;

  Ref<ScrollView> scroll;
  Ref<Element> grid;
  Ref<BattlePassBuyPremiumRewardView> prize;
};
