// The prizes of the season.
#pragma once
#include "equipment/rewards/RewardStates.h"

// One that a track would bring, or has brought. Its frame tells the track, whatever is in it.
class BattlePassBuyPremiumRewardView : public ARewardView {
 public:
  SHARED_FIELDS(ARewardView, currencyState, equipmentState, chestState, boosterState, skinState)

 protected:
  void SetView() override;

 private:
  Ref<CurrencySimpleRewardView> currencyState;
  Ref<EquipmentSimpleRewardView> equipmentState;
  Ref<ChestSimpleRewardView> chestState;
  Ref<BoosterSimpleRewardView> boosterState;
  Ref<SkinSimpleRewardView> skinState;
};

// One at its level.
class BattlePassRewardView : public BattlePassBuyPremiumRewardView {
 public:
  Event<> clicked;

  void SetState(bool isAvailable, bool isLocked, bool isClaimed);
  void Play(std::string_view trigger);  // open, levelOpen, unlock, claimed
  void Click() { clicked.Raise(); }

  FIELDS(claim, claimed, locked)
  OPERATIONS(Click)

 private:
  Ref<Element> claim, claimed, locked;
};
