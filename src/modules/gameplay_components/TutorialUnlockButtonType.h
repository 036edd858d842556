#pragma once

// The buttons that stay locked until the tutorial comes to them.
enum class TutorialUnlockButtonType {
  None,
  UpgradeButton,
  ShopButton,
  EventButton,
  RelicWindowButton,
  BoostWindowButton,
  BoostButton,
  WearWindowButton,
  CollectionsWindowButton,
  WheelOfFortuneButton,
  MarathonButton,
  Prem,
  ThreeDaysReward,
  LeaderBoard,
  Managers,
  BattlePass,
};
