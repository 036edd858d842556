// The lessons of the tutorial: TutorialStepOpenChest teaches OpenChest. Their numbers stand in the players'
// records, in tables and in statistics, and stay as they are.
#pragma once

enum class Lesson {
  InstallBenchFirstLevel = 1,
  UpgradeBenchFirstLevel = 2,
  UnlockUpgrades = 3,
  RoadToSecondLevel = 4,
  InstallBenchSecondLevel = 5,
  TipsRelicTutorial = 7,
  BannerRelicUpgrade = 8,
  OpenChest = 9,
  UnlockOther = 10,  // the albums
  OpenEvent = 11,
  DefaultEvent = 12,
  StoryModEvent = 13,
  UnlockWheelOfFortune = 14,
  UnlockDishOfTheDay = 16,
  UnlockMarathon = 17,
  QuestsOpen = 19,
  FreeSkipTime = 20,
  ThreeDaysReward = 21,
  MergeItems = 22,
  EquipmentUpgradeChanged = 23,
  GetFreeHard = 24,
  ProgressEventStart = 25,
  ProgressEventFirstStation = 26,
  ProgressEventCompleteQuest = 27,
  ProgressEventUpgradeManager = 28,
  ProgressEventAutomateManager = 29,
  ProgressEventSecondStation = 30,
  ProgressEventSecondStage = 31,
  BattlePass = 32,
};
